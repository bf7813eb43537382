import type { ChildProcess } from 'node:child_process'
import { availableParallelism, totalmem } from 'node:os'
import { setTimeout } from 'node:timers/promises'
import type { JobKind } from '../../shared/study/jobRecords'
import { getJob, isActive, updateJob } from '../store/jobs'
import { logFailure } from '../store/logFailure'

interface RunningWorker {
  /** None while its job waits for its turn, and for a moment when the turn has come. */
  process?: ChildProcess
  /** The study it works for; none while a file is measured that no study has yet. */
  projectId?: string
  /** None for work that is no job, which never waits. */
  kind?: JobKind
  /** Of a job that waits. */
  begin?: () => void
}

/**
 * Running workers by job, in the order in which the jobs came. A worker that has no place here any more was
 * stopped or followed by the next step of its job, and is not listened to. A job that waits for its turn
 * stands here too, and counts as running wherever that is asked.
 */
export const running = new Map<string, RunningWorker>()

/** Bytes that a computer has for each job, with room for the programs that the researcher works in. */
const MEMORY_FOR_A_JOB = 6e9

/** A worker’s threads wait for each other: on too few cores, two take far longer than one after the other. */
const CORES_FOR_A_JOB = 4

const jobsWithRoom = Math.min(
  totalmem() / MEMORY_FOR_A_JOB,
  availableParallelism() / CORES_FOR_A_JOB,
)

/** Jobs of one kind that run side by side: each holds a model and a part of the recording in memory. */
export const sideBySide = { limit: Math.max(1, Math.floor(jobsWithRoom)) }

/** Resolves once the job may run. For a job that is stopped before, it never does. */
export const turnOf = (jobId: string, projectId: string, kind: JobKind): Promise<void> =>
  new Promise((begin) => {
    running.set(jobId, { projectId, kind, begin })
    beginNext()
  })

export const isWaiting = (jobId: string): boolean => running.get(jobId)?.begin !== undefined

/** Forgets a worker that has ended, or a job that ended without one. */
export function leave(jobId: string): void {
  running.delete(jobId)
  beginNext()
}

function beginNext(): void {
  const atWork = (kind?: JobKind) =>
    [...running.values()].filter((other) => other.kind === kind && !other.begin).length
  for (const job of running.values()) {
    if (!job.begin || atWork(job.kind) >= sideBySide.limit) continue
    job.begin()
    job.begin = undefined
  }
}

export const runningWorkerCount = (): number => running.size

export const isWorkerRunning = (jobId: string): boolean => running.has(jobId)

export const runningWorkersForProject = (id: string): number =>
  [...running.values()].filter(({ projectId }) => projectId === id).length

/** False when no worker runs for the job. Its record is the caller's. */
export function cancelWorker(jobId: string): boolean {
  const worker = running.get(jobId)
  if (!worker) return false
  worker.process?.kill('SIGTERM')
  leave(jobId)
  return true
}

/** Milliseconds that stopped workers have for their end: quitting waits no longer. */
const LAST_MOMENTS = 2000

/** Stops every worker before the database closes. Answers once they are gone, and write nothing more. */
export async function killAllWorkers(): Promise<void> {
  const all = [...running]
  running.clear()
  const ends = all.map(([jobId, { process }]) => {
    markCancelled(jobId)
    process?.kill('SIGTERM')
    return new Promise((ended) => (process ? process.once('close', ended) : ended(undefined)))
  })
  await Promise.race([Promise.all(ends), setTimeout(LAST_MOMENTS, undefined, { ref: false })])
}

/** Quitting goes on whatever happens here: the next start marks the job as interrupted. */
function markCancelled(jobId: string): void {
  try {
    // A worker outlives its job for a moment, and what has succeeded stays so.
    if (isActive(getJob(jobId))) updateJob(jobId, { status: 'cancelled' })
  } catch (error) {
    logFailure(`Job ${jobId} could not be marked as cancelled`, error)
  }
}
