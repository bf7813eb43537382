import type { JobProgressEvent, JobRecord, JobStatus } from '../../shared/study/jobRecords'
import { interviewOf } from './interviewOf'
import type { KnownJobKind } from './jobWords'

/** One background job as the page keeps it. */
export interface TrackedJob {
  id: string
  /** Empty while a job that was met through an event has not been read yet. */
  project_id: string
  kind: KnownJobKind
  label: string
  status: JobStatus
  /** From 0 to 1. It never falls. */
  progress: number
  stage?: string
  message?: string
  error?: string
  transcriptId?: string
  started_at: string
  /** Milliseconds since 1970. */
  lastEventAt: number
}

/** By id, in the order in which the jobs came. */
export type TrackedJobs = ReadonlyMap<string, TrackedJob>

/** Takes what an event carries, and keeps the rest. */
export function withEvent(jobs: TrackedJobs, event: JobProgressEvent, now: number): TrackedJobs {
  const kept = jobs.get(event.jobId) ?? newlyMet(event, now)
  return put(jobs, {
    ...kept,
    status: event.status,
    progress: Math.max(kept.progress, event.progress),
    stage: event.stage ?? kept.stage,
    message: event.message ?? kept.message,
    error: event.error ?? kept.error,
    transcriptId: event.transcriptId ?? kept.transcriptId,
    lastEventAt: now,
  })
}

const newlyMet = ({ jobId, status, progress }: JobProgressEvent, now: number): TrackedJob => ({
  id: jobId,
  project_id: '',
  kind: 'transcribe',
  label: '',
  status,
  progress,
  started_at: new Date(now).toISOString(),
  lastEventAt: now,
})

/** Fills in what events never carry. What they do carry is newer than any record. */
export function withRecord(jobs: TrackedJobs, record: JobRecord, now: number): TrackedJobs {
  const kept = jobs.get(record.id)
  return put(jobs, {
    id: record.id,
    project_id: record.project_id,
    kind: record.kind,
    label: record.label ?? '',
    status: kept?.status ?? record.status,
    progress: Math.max(kept?.progress ?? 0, record.progress),
    stage: kept?.stage,
    message: kept?.message ?? record.message ?? undefined,
    error: kept?.error ?? record.error ?? undefined,
    transcriptId: kept?.transcriptId ?? interviewOf(record),
    started_at: record.started_at ?? record.created_at,
    lastEventAt: kept?.lastEventAt ?? (record.updated_at ? Date.parse(record.updated_at) : now),
  })
}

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
