import { setTimeout } from 'node:timers/promises'
import type { Kelpwick } from './KelpwickWindow'

/** Has everything answered late until that is done, as on a computer with much else to do. */
export async function answerLate(
  { processId = 0 }: Kelpwick,
  work: () => Promise<void>,
): Promise<void> {
  let isOver = false
  const tell = (signal: 'SIGSTOP' | 'SIGCONT') => {
    try {
      process.kill(processId, signal)
    } catch {
      // The application has ended.
      isOver = true
    }
  }
  const slow = async () => {
    while (!isOver) {
      tell('SIGSTOP')
      await setTimeout(250)
      tell('SIGCONT')
      await setTimeout(50)
    }
  }
  const slowed = slow()
  await work().finally(() => {
    isOver = true
  })
  await slowed
}
