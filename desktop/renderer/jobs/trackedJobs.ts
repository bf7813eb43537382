import type { JobProgressEvent, JobRecord } from '../../shared/study/jobRecords'
import { interviewOf } from './interviewOf'
import { isWorking, type KnownJobKind } from './jobWords'

/** One background job as the page keeps it. */
export interface TrackedJob extends Omit<JobProgressEvent, 'jobId'> {
  id: string
  /** Empty while a job that was met through an event has not been read yet. */
  project_id: string
  kind: KnownJobKind
  label: string
  /** From 0 to 1. It never falls. */
  progress: number
  started_at: string
  finished_at?: string
  /** Milliseconds since 1970. */
  lastEventAt: number
}

/** A job of which nothing is known but that there is one. */
export const newlyMet = (id: string, now: number): TrackedJob => ({
  id,
  project_id: '',
  kind: 'transcribe',
  label: '',
  status: 'queued',
  progress: 0,
  started_at: new Date(now).toISOString(),
  lastEventAt: now,
})

/** Takes what an event carries, and keeps the rest. */
export const afterEvent = (job: TrackedJob, event: JobProgressEvent, now: number): TrackedJob => ({
  ...job,
  status: event.status,
  progress: Math.max(job.progress, event.progress),
  stage: event.stage ?? job.stage,
  // What was said on the way is no outcome.
  message: event.message ?? (event.status === 'succeeded' ? undefined : job.message),
  outcome: event.outcome,
  error: event.error ?? job.error,
  transcriptId: event.transcriptId ?? job.transcriptId,
  lastEventAt: now,
})

/** What events carry is newer than any record, but for an end that came while nobody was listening. */
const isUpToDate = (job: TrackedJob | undefined, record: JobRecord): job is TrackedJob =>
  job !== undefined && (!isWorking(job.status) || isWorking(record.status))

/** Fills in what events never carry. */
export const afterReading = (
  job: TrackedJob | undefined,
  record: JobRecord,
  now: number,
): TrackedJob => ({
  ...(isUpToDate(job, record)
    ? job
    : {
        status: record.status,
        message: record.message ?? undefined,
        outcome: record.outcome ?? undefined,
        error: record.error ?? undefined,
        lastEventAt: record.updated_at ? Date.parse(record.updated_at) : now,
      }),
  id: record.id,
  project_id: record.project_id,
  kind: record.kind,
  label: record.label ?? '',
  progress: Math.max(job?.progress ?? 0, record.progress),
  transcriptId: job?.transcriptId ?? interviewOf(record),
  started_at: record.started_at ?? record.created_at,
  finished_at: record.finished_at ?? undefined,
})

/** By id, in the order in which the jobs came. */
export type TrackedJobs = ReadonlyMap<string, TrackedJob>

export const withEvent = (jobs: TrackedJobs, event: JobProgressEvent, now: number): TrackedJobs =>
  put(jobs, afterEvent(jobs.get(event.jobId) ?? newlyMet(event.jobId, now), event, now))

export const withRecord = (jobs: TrackedJobs, record: JobRecord, now: number): TrackedJobs =>
  put(jobs, afterReading(jobs.get(record.id), record, now))

/** The jobs that were active when the page opened, without those that it has heard of since. */
export const withActive = (
  jobs: TrackedJobs,
  records: readonly JobRecord[],
  now: number,
): TrackedJobs =>
  records
    .filter(({ id }) => !jobs.has(id))
    .reduce((all, record) => withRecord(all, record, now), jobs)

export const without = (jobs: TrackedJobs, leaves: (job: TrackedJob) => boolean): TrackedJobs =>
  new Map([...jobs].filter(([, job]) => !leaves(job)))

const put = (jobs: TrackedJobs, job: TrackedJob): TrackedJobs => new Map(jobs).set(job.id, job)
