import type { JobRecord } from '../../shared/study/jobRecords'
import { getDb } from './database'
import { NOW } from './schema'

export function insertJob(
  job: Pick<JobRecord, 'id' | 'project_id' | 'kind' | 'label' | 'params_json'>,
): void {
  getDb()
    .prepare(
      `INSERT INTO jobs (id, project_id, kind, label, params_json, status)
       VALUES (@id, @project_id, @kind, @label, @params_json, 'queued')`,
    )
    .run(job)
}

type JobChange = Partial<
  Pick<JobRecord, 'label' | 'status' | 'progress' | 'message' | 'outcome' | 'error' | 'params_json'>
>

export function updateJob(jobId: string, change: JobChange): void {
  const given = Object.entries(change).filter(([, value]) => value !== undefined)
  const assignments = given.map(([column]) => `${column} = @${column}`)
  assignments.push(`updated_at = ${NOW}`)
  if (change.status === 'running') assignments.push(`started_at = COALESCE(started_at, ${NOW})`)
  if (change.status && !['queued', 'running'].includes(change.status)) {
    assignments.push(`finished_at = ${NOW}`)
  }
  getDb()
    .prepare(`UPDATE jobs SET ${assignments.join(', ')} WHERE id = @jobId`)
    .run({ ...Object.fromEntries(given), jobId })
}

/** A job that was called after its interview follows it to a new title. */
export function renameJobs(transcriptId: string, earlier: string, title: string): void {
  getDb()
    .prepare(
      `UPDATE jobs SET label = ?
       WHERE label = ? AND json_valid(params_json) AND json_extract(params_json, '$.transcriptId') = ?`,
    )
    .run(title, earlier, transcriptId)
}

/**
 * A job is called after its interview, and stays when that is deleted, but leads nowhere then. A worker's last words
 * may name the recording.
 */
export function forgetInterview(transcriptId: string): void {
  getDb()
    .prepare(
      `UPDATE jobs SET label = NULL, message = NULL, params_json = json_remove(params_json, '$.transcriptId')
       WHERE json_valid(params_json) AND json_extract(params_json, '$.transcriptId') = ?`,
    )
    .run(transcriptId)
}

/** Where no interview came of it, a job is called after its recording, and a worker's last words may name the file. */
export function forgetRecordingName(recordingId: string): void {
  getDb()
    .prepare(
      `UPDATE jobs SET label = NULL, message = NULL
       WHERE status = 'failed' AND json_valid(params_json) AND json_extract(params_json, '$.audioFileId') = ?`,
    )
    .run(recordingId)
}

export function getJob(jobId: string): JobRecord | null {
  const row = getDb().prepare('SELECT * FROM jobs WHERE id = ?').get(jobId)
  return (row as JobRecord | undefined) ?? null
}

/** For a query of jobs with transcripts: the transcription is still queued or running, and makes this interview. */
export const HOLDS_INTERVIEW = `jobs.kind = 'transcribe' AND jobs.status IN ('queued', 'running')
  AND transcripts.project_id = jobs.project_id
  AND transcripts.id = CASE WHEN json_valid(jobs.params_json)
    THEN json_extract(jobs.params_json, '$.transcriptId') END`

export const isActive = (job: JobRecord | null): boolean =>
  job?.status === 'queued' || job?.status === 'running'

/** Of every project, the earliest created first. */
export const listActiveJobs = (): JobRecord[] =>
  getDb()
    .prepare(`SELECT * FROM jobs WHERE status IN ('queued', 'running') ORDER BY created_at, rowid`)
    .all() as JobRecord[]

export const listAbortedTranscriptionJobs = (): JobRecord[] =>
  getDb()
    .prepare(
      `SELECT * FROM jobs WHERE kind = 'transcribe' AND status IN ('failed', 'cancelled')
       ORDER BY created_at, rowid`,
    )
    .all() as JobRecord[]
