export type JobKind = 'transcribe' | 'diarize'
export type JobStatus = 'queued' | 'running' | 'succeeded' | 'failed' | 'cancelled'

export interface JobRecord {
  id: string
  project_id: string
  kind: JobKind
  status: JobStatus
  label: string | null
  params_json: string | null
  /** From 0 to 1. */
  progress: number
  message: string | null
  error: string | null
  started_at: string | null
  finished_at: string | null
  created_at: string
  updated_at: string | null
}

export interface JobProgressEvent {
  jobId: string
  status: Exclude<JobStatus, 'queued'>
  progress: number
  stage?: string
  message?: string
  error?: string
  transcriptId?: string
}

export interface ExportProgressEvent {
  projectId: string
  /** The export option or study document that the progress belongs to. */
  key: string
  progress: number
  message: string
}
