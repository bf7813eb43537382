import { takesTyping } from '../takesTyping'

/** Begins to write what still waits, and answers that; nothing once all of it is written. */
type LastWrite = () => Promise<unknown> | undefined

/** Milliseconds, after which the window has asked, and everything is stored at its usual pace again. */
const PATIENCE = 3000

const writes = new Set<LastWrite>()
let finishing: Promise<boolean> | undefined
/** Since the window was to close. */
let isAllWritten = true

/** Has the window wait for what was done last before it closes for good. */
export function finishLastWrites(): void {
  // Before all that begin to write only then. The same listener is added once.
  addEventListener('lastwrites', hear, true)
}

/** Is asked before the window closes for good, and again until nobody has anything left. */
export function writeBeforeClosing(write: LastWrite): () => void {
  finishLastWrites()
  writes.add(write)
  return () => writes.delete(write)
}

/** The same for work that is under way. */
export function finishBeforeClosing<Work extends Promise<unknown>>(work: Work): Work {
  const end = writeBeforeClosing(() => work)
  void isWritten(work).then(end)
  return work
}

/** What is refused at once is remembered too. */
const isWritten = (work: Promise<unknown>): Promise<boolean> =>
  work
    .then(
      (reply) => reply !== false,
      () => false,
    )
    .then((written) => {
      isAllWritten &&= written
      return written
    })

/** For each request: it may be the last write of what was just left. */
export function finishIfClosing(request: Promise<unknown>): void {
  // Some answer false to what was asked.
  if (finishing) void finishBeforeClosing(request.then(() => true))
}

/** The main process waits a little for what it finds in the list, and asks about what could not be stored. */
function hear(event: Event): void {
  finishing ??= finishAll().finally(() => {
    finishing = undefined
  })
  const { detail } = event as CustomEvent<Promise<unknown>[]>
  detail.push(finishing)
}

async function finishAll(): Promise<boolean> {
  isAllWritten = true
  const latest = performance.now() + PATIENCE
  await undefined
  // Some fields are stored once they are left.
  const field = document.activeElement as HTMLElement | null
  if (takesTyping(field)) field?.blur()
  let goesOn: boolean
  do {
    // What has ended may have begun something else.
    await new Promise((resolve) => setTimeout(resolve))
    const waiting = [...writes].flatMap((write) => write() ?? [])
    const written = await Promise.all(waiting.map(isWritten))
    goesOn = written.includes(true)
  } while (goesOn && performance.now() < latest)
  // For whoever keeps the window.
  if (document.activeElement === document.body) field?.focus({ preventScroll: true })
  return isAllWritten && !goesOn
}
