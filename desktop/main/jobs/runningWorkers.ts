import type { ChildProcess } from 'node:child_process'
import { getJob, isActive, updateJob } from '../store/jobs'

/**
 * Running workers by job. A worker that has no place here any more was stopped or followed by the next
 * step of its job, and is not listened to. One without a job of its own has an id that begins with "once-".
 */
export const running = new Map<string, ChildProcess>()

export const runningWorkerCount = (): number => running.size

export const isWorkerRunning = (jobId: string): boolean => running.has(jobId)

export const runningWorkersForProject = (projectId: string): number =>
  [...running.keys()].filter((jobId) => belongsTo(projectId, jobId)).length

const belongsTo = (projectId: string, jobId: string): boolean =>
  isOneShot(jobId)
    ? jobId.startsWith(`once-${projectId}-`)
    : getJob(jobId)?.project_id === projectId

const isOneShot = (jobId: string): boolean => jobId.startsWith('once-')

/** False when no worker runs for the job. Its record is the caller's. */
export function cancelWorker(jobId: string): boolean {
  const worker = running.get(jobId)
  if (!worker) return false
  running.delete(jobId)
  worker.kill('SIGTERM')
  return true
}

/** Stops every worker before the database closes. */
export function killAllWorkers(): void {
  for (const jobId of running.keys()) {
    if (!isOneShot(jobId)) markCancelled(jobId)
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
