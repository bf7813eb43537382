import type { Kelpwick } from './KelpwickWindow'

/** Has nothing answered until that is called, or the work done. */
export async function holdAnswers(
  { processId = 0 }: Kelpwick,
  work: (answer: () => void) => Promise<void>,
): Promise<void> {
  const answer = () => void process.kill(processId, 'SIGCONT')
  process.kill(processId, 'SIGSTOP')
  await work(answer).finally(answer)
}
