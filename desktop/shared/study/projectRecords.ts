import type { MethodType } from './methodTypes'

/** Times are ISO 8601 in UTC with milliseconds; stored paths are relative to the project folder. */

export interface ProjectMeta {
  id: string
  title: string
  researcher_name: string
  study_title: string
  method_type: MethodType
  participant_pseudonym: string
  description: string
  created_at: string
  updated_at: string
  scene_id: string | null
  cover_id: string | null
  cover_label: string | null
  /** A calendar day, YYYY-MM-DD. */
  deadline: string | null
  deadline_label: string | null
  interviewer_name: string | null
  interviewer_avatar_id: string | null
}

export interface NewProject {
  title: string
  researcher_name?: string
  study_title?: string
  method_type?: string
  participant_pseudonym?: string
  description?: string
}

export interface ProjectListItem extends ProjectMeta {
  /** Interviews, without those still being transcribed. */
  interview_count: number
}

export interface ProjectDetail extends ProjectMeta {
  audioFiles: AudioFileRow[]
  transcripts: NamedInterview[]
}

/** The detail as screens receive it: interviews still being transcribed stand apart. */
export interface ProjectDetailForScreens extends ProjectDetail {
  transcribing: HeldInterview[]
}

export interface AudioFileRow {
  id: string
  project_id: string
  original_filename: string
  stored_path: string
  size_bytes: number
  duration_seconds: number | null
  format: string
  sample_rate: number | null
  /** The converted WAV copy, once there is one. */
  processed_path: string | null
  imported_at: string
}

export interface TranscriptMeta {
  id: string
  project_id: string
  audio_file_id: string | null
  json_path: string
  title: string | null
  /** A language code; none where it isn't known. */
  language: string | null
  model_size: string | null
  diarized: boolean
  pseudonymised: boolean
  status: 'draft' | 'final'
  created_at: string
  updated_at: string
  color: string | null
  participant_details: string | null
  avatar_id: string | null
  done: boolean
  /** It was pseudonymised with names that the list no longer has. */
  lost_names: boolean
}

/** An interview as its study knows it. */
export interface NamedInterview extends TranscriptMeta {
  /** What whoever answers in it is called; empty until that is known. */
  participant: string
  /** The label of what they say, where the interview calls them something else: a pseudonym, or "P01". */
  speaksAs?: string | undefined
  /** The speaker labels of whoever asks the questions in it. */
  askers: string[]
}

/** An interview that a queued or running transcription still works on. */
export interface HeldInterview {
  id: string
  title: string | null
  audio_file_id: string | null
  job_id: string
}

export interface Interviewer {
  name: string
  avatarId: string | null
}

/** The researcher's own name and token, offered to every new study. */
export type InterviewerProfile = Interviewer

/** What the page may change. Everything else is written by the main process alone. */
export const PAGE_SETTINGS = [
  'python_path',
  'transcription_engine',
  'worker_dir',
  'default_language',
] as const

export type SettingKey =
  | (typeof PAGE_SETTINGS)[number]
  | 'whisper_model_dir'
  | 'diarisation_model_dir'
  | 'interviewer_profile'
  | 'pseudonym_rules'
  // What is yet to be finished in a study, by its id.
  | `${'pseudonym_check' | 'titles_in_steps' | 'deleting'}:${string}`

/** Application settings by key; a value is text, or null when the row holds none. */
export type AppSettings = Partial<Record<SettingKey, string | null>>

export type PseudonymCategory = 'person' | 'place' | 'organisation' | 'other'

export interface PseudonymEntry {
  id: string
  project_id: string
  real_value: string
  pseudonym: string
  category: PseudonymCategory
  notes: string
  created_at: string
}

export interface NewPseudonym {
  real_value: string
  pseudonym: string
  category?: string
  notes?: string
}

/** Why a request for a study that was deleted, or never was, is refused. */
export const NO_PROJECT = 'Project not found.'
