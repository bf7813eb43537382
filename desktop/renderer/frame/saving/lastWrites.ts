import { takesTyping } from '../takesTyping'

/** Begins to write what still waits, and answers that; nothing once all of it is written. */
type LastWrite = () => Promise<unknown> | undefined

const writes = new Set<LastWrite>()
let finishing: Promise<boolean> | undefined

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
  work.then(end, end)
  return work
}

/** A request may be the last write of what was just left. */
export const finishIfClosing = <Work extends Promise<unknown>>(request: Work): Work =>
  finishing ? finishBeforeClosing(request) : request

/** The main process waits a little for what it finds in the list, and asks about what could not be stored. */
function hear(event: Event): void {
  finishing ??= finishAll().finally(() => {
    finishing = undefined
  })
  const { detail } = event as CustomEvent<Promise<unknown>[]>
  detail.push(finishing)
}

async function finishAll(): Promise<boolean> {
  await undefined
  // Some fields are stored once they are left.
  const field = document.activeElement as HTMLElement | null
  if (takesTyping(field)) field?.blur()
  let isAllWritten = true
  for (let goesOn = true; goesOn; ) {
    // What has ended may have begun something else.
    await new Promise((resolve) => setTimeout(resolve))
    const ends = await Promise.allSettled([...writes].flatMap((write) => write() ?? []))
    const written = ends.filter((end) => end.status === 'fulfilled' && end.value !== false)
    isAllWritten &&= written.length === ends.length
    goesOn = written.length > 0
  }
  // For whoever keeps the window.
  if (document.activeElement === document.body) field?.focus({ preventScroll: true })
  return isAllWritten
}
