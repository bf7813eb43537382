/** The words of one interview, as its file holds them. */
export interface TranscriptDocument {
  project_id: string
  project_title: string
  participant_pseudonym: string
  /** The recording it was transcribed from; empty when there is none. */
  audio_file: string
  segments: TranscriptSegment[]
  /**
   * Only on copies that the page is given, and never stored: the speaker identification they already
   * follow. The page sends it back with every save.
   */
  identification?: string
}

/** One turn, shown as one numbered line. */
export interface TranscriptSegment {
  id: string
  /** 1 for the first turn, without gaps. */
  line_number: number
  /** Seconds in the recording. */
  start: number
  end: number
  speaker: string
  text: string
  /** Empty when the turn is not pseudonymised yet, or was changed since. */
  anonymised_text: string
  /** Absent when the speaker was never pseudonymised, empty when out of date. */
  anonymised_speaker?: string
  exploratory_notes: string
  linguistic_notes: string
  conceptual_notes: string
  experiential_statement: string
  codes: string[]
  theme: string
  memo: string
  /** The words as recognised; never rewritten when the text is corrected. */
  words?: WordTiming[]
}

/** What belongs to the turn itself. Every other field is a text that somebody can write on it. */
type OwnField =
  | 'id'
  | 'line_number'
  | 'start'
  | 'end'
  | 'speaker'
  | 'text'
  | 'anonymised_text'
  | 'anonymised_speaker'
  | 'codes'
  | 'words'

type WrittenTexts = Record<Exclude<keyof TranscriptSegment, OwnField>, string>

const NOTHING_WRITTEN: WrittenTexts = {
  exploratory_notes: '',
  linguistic_notes: '',
  conceptual_notes: '',
  experiential_statement: '',
  theme: '',
  memo: '',
}

/** The texts written on a turn, made anew one by one: whoever changes them passes over none. */
export function eachWritten(textFor: (field: keyof WrittenTexts) => string): WrittenTexts {
  const fields = Object.keys(NOTHING_WRITTEN) as (keyof WrittenTexts)[]
  return Object.fromEntries(fields.map((field) => [field, textFor(field)])) as WrittenTexts
}

/** What a turn says beyond its words until somebody has written on it. */
export const NOTHING_NOTED = {
  anonymised_text: '',
  codes: [] as string[],
  ...NOTHING_WRITTEN,
}

export interface WordTiming {
  id: string
  text: string
  start: number
  end: number
}
