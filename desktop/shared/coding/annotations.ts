import type { EmptyRecords } from '../study/emptyRecords'

/** The marks of an extract, in the order in which they are listed. */
export const ANNOTATION_FLAG_LABELS = {
  strong_quote: 'Strong quotation',
  negative_case: 'Negative / divergent case',
  writeup_candidate: 'Possible write-up quotation',
  needs_checking: 'Needs review',
  identifying_risk: 'Identifying detail risk',
  key_phrase: 'Key participant phrase',
  uncertainty: 'Analytic uncertainty',
  favorite: 'Favourite',
} as const

export type AnnotationFlags = Record<keyof typeof ANNOTATION_FLAG_LABELS, boolean>

export const EMPTY_FLAGS: AnnotationFlags = {
  strong_quote: false,
  negative_case: false,
  writeup_candidate: false,
  needs_checking: false,
  identifying_risk: false,
  key_phrase: false,
  uncertainty: false,
  favorite: false,
}

/** "none" is a plain extract, "experiential" a statement; "voice" marks how a passage is spoken. */
export type AnnotationKind = 'none' | 'experiential' | ExploratoryNoteKind | 'voice'

export type ExploratoryNoteKind = 'exploratory' | 'linguistic' | 'conceptual'

/** An extract, experiential statement, note or saved quotation on one passage of an interview. */
export interface Annotation {
  id: string
  project_id: string
  transcript_id: string
  /** Empty when the interview had no title. */
  transcript_title: string
  participant_pseudonym: string
  /** The turn that holds the passage; older records have only its line. */
  segment_id?: string
  line_number: number
  /** When the passage is heard, mm:ss or h:mm:ss; empty without a recording. */
  timestamp: string
  speaker: string
  quote: string
  /** Character offsets in the turn's text, end exclusive. */
  quote_start?: number
  quote_end?: number
  /** The interview document's path in the project folder. */
  source: string
  code_ids: string[]
  /** Themes are named, not identified: personal, group and legacy theme; empty for none. */
  pet: string
  get: string
  theme: string
  memo: string
  note_kind: AnnotationKind
  /** The statement or note; empty for a plain extract. */
  note_text: string
  color?: string
  in_quote_bank: boolean
  /** 1 to 5, null while a saved quotation is not rated. */
  strength: number | null
  flags: AnnotationFlags
  created_at: string
  updated_at: string
}

type Kept = 'id' | 'created_at' | 'updated_at'

export interface NewAnnotation extends Omit<Annotation, Kept | 'code_ids' | 'flags'> {
  segment_id: string
  code_ids?: string[]
  flags?: Partial<AnnotationFlags>
}

const NOTHING_WRITTEN = { pet: '', get: '', theme: '', memo: '', note_text: '' } as const

/** The fields of what is written on an extract, its themes among them. */
export const WRITTEN_ON_EXTRACT = Object.keys(NOTHING_WRITTEN) as (keyof typeof NOTHING_WRITTEN)[]

/** What a plain extract says beyond its words and their place. */
export const PLAIN_EXTRACT = {
  ...NOTHING_WRITTEN,
  note_kind: 'none',
  in_quote_bank: false,
  strength: null,
} as const

export const EMPTY_ANNOTATIONS: EmptyRecords<Annotation[]> = {
  '*': {
    ...PLAIN_EXTRACT,
    project_id: '',
    transcript_id: '',
    transcript_title: '',
    participant_pseudonym: '',
    line_number: 0,
    timestamp: '',
    speaker: '',
    quote: '',
    source: '',
    code_ids: [],
    flags: EMPTY_FLAGS,
  },
  '*.flags': EMPTY_FLAGS,
}

/** Fields left out stay as they are; so do marks left out of `flags`. */
export interface AnnotationPatch extends Partial<Omit<Annotation, Kept | 'flags'>> {
  flags?: Partial<AnnotationFlags>
}

/** Where a saved quotation stands in its interview now. */
export interface QuotationPlace {
  id: string
  line_number: number
  timestamp: string
  found: boolean
}

/** Words selected in a turn, with the code to apply or the note about the voice. */
export interface PassageCodeInput {
  transcriptId: string
  segmentId: string
  /** Character offsets in the turn's text, end exclusive. */
  start: number
  end: number
  /** As they were selected: nothing is coded once the turn has others there. */
  words?: string
  codeId?: string
  /** The label of a code to find or make; for a voice mark, the note. */
  name?: string
  color?: string
  noteKind?: 'voice'
}
