import type { ChildProcess } from 'node:child_process'
import { getJob, updateJob } from '../store/jobs'

/** Running workers by job. A worker without a job of its own has an id that begins with "once-". */
export const running = new Map<string, ChildProcess>()

/** Jobs that were stopped on request: the end of their worker is not reported as a failure. */
export const cancelledJobs = new Set<string>()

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
  cancelledJobs.add(jobId)
  worker.kill('SIGTERM')
  running.delete(jobId)
  return true
}

/** Stops every worker before the database closes. What a worker still says is not heard any more. */
export function killAllWorkers(): void {
  for (const [jobId, worker] of running) {
    cancelledJobs.add(jobId)
    worker.stdout?.destroy()
    worker.stderr?.destroy()
    if (!isOneShot(jobId)) markCancelled(jobId)
    worker.kill('SIGTERM')
  }
  running.clear()
}

/** Quitting goes on whatever happens here: the next start marks the job as interrupted. */
function markCancelled(jobId: string): void {
  try {
    updateJob(jobId, { status: 'cancelled' })
  } catch (error) {
    console.error(`[kelpwick] Job ${jobId} could not be marked as cancelled:`, error)
  }
}
