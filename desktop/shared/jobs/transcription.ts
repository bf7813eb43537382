export interface TranscriptionOptions {
  /** "auto", or a language code. */
  language: string
  diarize: boolean
  /** Only when speakers are to be identified. */
  speakers?: SpeakerCounts
}

export interface SpeakerCounts {
  num_speakers: number | null
  min_speakers: number | null
  max_speakers: number | null
}

/** A speech-recognition model in a folder on this computer. */
export interface WhisperModelInfo {
  path: string
  name: string
  size_bytes: number
  languages: 'en' | 'multilingual' | 'unknown'
  source: 'custom' | 'bundled'
}

export type ModelValidation =
  { ok: true; model: WhisperModelInfo } | { ok: false; path: string; problems: string[] }

export interface ModelStatus {
  configured: boolean
  /** The chosen folder, with what was found in it. */
  path: string | null
  validation: ModelValidation | null
  bundled: WhisperModelInfo | null
  /** The model that the next transcription uses. */
  active: WhisperModelInfo | null
  /** What speech recognition still lacks on this computer, in a sentence. */
  missing: string | null
}

/** The loudness of a recording. */
export interface Waveform {
  /** Levels a second. */
  rate: number
  /** Seconds. */
  duration: number
  /** One byte a level, in Base64. */
  levels: string
}

/** Said where the application's own model is missing, by whoever notices it. */
export const BUNDLED_MODEL_ERROR =
  'Kelpwick’s transcription files could not be loaded. Reinstalling Kelpwick should restore them.'
