import type { Pause } from './layoutDocument'

/** Milliseconds after which the window gets its turn. */
const SLICE = 16

/** Lets the window do what waits. Timers would be slow to come back while it is minimised. */
const nextTask = (): Promise<void> =>
  new Promise((resolve) => {
    const { port1, port2 } = new MessageChannel()
    port1.onmessage = () => {
      port1.close()
      resolve()
    }
    port2.postMessage(null)
  })

interface Waiting {
  isWanted: () => boolean
  /** Whoever looks at it now goes first. */
  isInView: () => boolean
  start: () => void
}

const waiting: Waiting[] = []
let isBusy = false

export class NotWanted extends Error {}

/** Lays out one document after the other. What isn't wanted any more is dropped, and stops where it is. */
export async function inTurn<Result>(
  { isWanted, isInView }: Omit<Waiting, 'start'>,
  work: (pause: Pause) => Promise<Result>,
): Promise<Result> {
  await new Promise<void>((start) => {
    waiting.push({ isWanted, isInView, start })
    if (!isBusy) void startNext()
  })
  let since = performance.now()
  const pause = async () => {
    if (performance.now() - since > SLICE) {
      await nextTask()
      since = performance.now()
    }
    if (!isWanted()) throw new NotWanted()
  }
  try {
    await pause()
    return await work(pause)
  } finally {
    void startNext()
  }
}

async function startNext(): Promise<void> {
  isBusy = true
  await nextTask()
  const next = waiting.find(({ isInView }) => isInView()) ?? waiting[0]
  if (next) waiting.splice(waiting.indexOf(next), 1)
  else isBusy = false
  next?.start()
}
