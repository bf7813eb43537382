import type { JobRecord } from '../shared/study/jobRecords'

/** A transcription that runs. */
export const makeJob = (fields: Partial<JobRecord> = {}): JobRecord => ({
  id: 'job',
  project_id: 'tea',
  kind: 'transcribe',
  status: 'running',
  label: 'Interview 03',
  params_json: '{"transcriptId":"third"}',
  progress: 0,
  message: null,
  outcome: null,
  error: null,
  started_at: '2026-01-01T10:00:00.000Z',
  finished_at: null,
  created_at: '2026-01-01T10:00:00.000Z',
  updated_at: null,
  ...fields,
})
