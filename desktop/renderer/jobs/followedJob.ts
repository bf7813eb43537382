import type { JobProgressEvent, JobRecord, JobStatus } from '../../shared/study/jobRecords'
import { interviewOf } from './interviewOf'
import { isWorking } from './jobWords'

export type JobWithWorker = JobRecord & { worker_running: boolean }

/** What the processing page knows of its job. */
export interface FollowedJob {
  /** As last read. */
  record?: JobWithWorker
  status: JobStatus
  progress: number
  message: string
  stage?: string
  error: string
  /** Known from the end of a transcription, and throughout a speaker identification. */
  transcriptId?: string
  /** From the first event on, a record adds only what events don't carry. */
  heard: boolean
  /** Milliseconds since 1970: when the job was last seen to stop working. */
  endedAt: number
}

export const newlyOpened = (now: number): FollowedJob => ({
  status: 'queued',
  progress: 0,
  message: 'Preparing…',
  error: '',
  heard: false,
  endedAt: now,
})

export const afterEvent = (job: FollowedJob, event: JobProgressEvent, now: number): FollowedJob =>
  moved(job, now, {
    heard: true,
    status: event.status,
    progress: event.progress,
    message: event.message || job.message,
    stage: event.stage || job.stage,
    error: event.error || job.error,
    transcriptId: event.transcriptId || job.transcriptId,
  })

export function afterReading(job: FollowedJob, record: JobWithWorker, now: number): FollowedJob {
  const transcriptId =
    (record.status === 'succeeded' ? interviewOf(record) : undefined) ?? job.transcriptId
  if (job.heard) return { ...job, record, transcriptId }
  return moved(job, now, {
    record,
    transcriptId,
    status: record.status,
    progress: record.progress,
    message: record.message || job.message,
    error: record.error || job.error,
  })
}

export const notFollowed = (job: FollowedJob, error: string, now: number): FollowedJob =>
  moved(job, now, { status: 'failed', error })

function moved(job: FollowedJob, now: number, change: Partial<FollowedJob>): FollowedJob {
  const next = { ...job, ...change }
  return isWorking(job.status) && !isWorking(next.status) ? { ...next, endedAt: now } : next
}
