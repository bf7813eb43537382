export type JobKind = 'transcribe' | 'diarize'
export type JobStatus = 'queued' | 'running' | 'succeeded' | 'failed' | 'cancelled'

/** How the message of a job that succeeded is to be taken. */
export type JobOutcome = 'speakers-found' | 'one-voice' | 'speakers-failed' | 'words-in-doubt'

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
  outcome: JobOutcome | null
  error: string | null
  started_at: string | null
  finished_at: string | null
  created_at: string
  updated_at: string | null
}

/** With whether a worker runs for it, or it waits for its turn. */
export type JobWithWorker = JobRecord & { worker_running: boolean }

export interface JobProgressEvent {
  jobId: string
  status: JobStatus
  progress: number
  stage?: string
  message?: string
  outcome?: JobOutcome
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
