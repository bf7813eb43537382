import { withHistory } from '../store/removeForGood'

/** A backup, a restore or a duplicate that is being made, or a recording on its way into a study. */
interface Copy {
  /** The project that is copied; a restore has none. */
  projectId: string | undefined
  stop: AbortController
  ended: Promise<unknown>
}

const inProgress = new Set<Copy>()

/** Whether the project, or any at all, is being copied or copied into, so that nothing may be deleted under the copy. */
export const isCopying = (projectId?: string): boolean =>
  [...inProgress].some((copy) => projectId === undefined || copy.projectId === projectId)

/** Runs what copies a project, or into it. It stops soon after its signal, and leaves nothing half-made. */
export async function whileCopying<Result>(
  projectId: string | undefined,
  work: (signal: AbortSignal) => Promise<Result>,
): Promise<Result> {
  const stop = new AbortController()
  const ended = withHistory(projectId, () => work(stop.signal))
  const copy = { projectId, stop, ended }
  inProgress.add(copy)
  try {
    return await ended
  } finally {
    inProgress.delete(copy)
  }
}

/** For the end of the application: answers once every copy has tidied up after itself. */
export async function stopCopying(): Promise<void> {
  for (const { stop } of inProgress) stop.abort()
  await Promise.allSettled([...inProgress].map(({ ended }) => ended))
}
