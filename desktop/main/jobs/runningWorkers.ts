import type { ChildProcess } from 'node:child_process'
import { getJob, isActive, updateJob } from '../store/jobs'

export interface RunningWorker {
  process: ChildProcess
  /** The study it works for; none while a file is measured that no study has yet. */
  projectId?: string
}

/**
 * Running workers by job. A worker that has no place here any more was stopped or followed by the next
 * step of its job, and is not listened to. One without a record has an id that begins with "once-".
 */
export const running = new Map<string, RunningWorker>()

export const runningWorkerCount = (): number => running.size

export const isWorkerRunning = (jobId: string): boolean => running.has(jobId)

export const runningWorkersForProject = (id: string): number =>
  [...running.values()].filter(({ projectId }) => projectId === id).length

/** False when no worker runs for the job. Its record is the caller's. */
export function cancelWorker(jobId: string): boolean {
  const worker = running.get(jobId)
  if (!worker) return false
  running.delete(jobId)
  worker.process.kill('SIGTERM')
  return true
}

/** Stops every worker before the database closes. */
export function killAllWorkers(): void {
  for (const jobId of running.keys()) {
    markCancelled(jobId)
    cancelWorker(jobId)
  }
}

/** Quitting goes on whatever happens here: the next start marks the job as interrupted. */
function markCancelled(jobId: string): void {
  try {
    // A worker outlives its job for a moment, and what has succeeded stays so.
    if (isActive(getJob(jobId))) updateJob(jobId, { status: 'cancelled' })
  } catch (error) {
    console.error(`[kelpwick] Job ${jobId} could not be marked as cancelled:`, error)
  }
}
