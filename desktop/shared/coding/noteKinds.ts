import type { AnnotationKind, ExploratoryNoteKind } from './annotations'
import { NOTE_FIELDS } from './noteFields'

/** Side by side, descriptive stands in plain type, linguistic in italics, conceptual underlined. */
export const NOTE_KINDS = Object.keys(NOTE_FIELDS) as ExploratoryNoteKind[]

export const NOTE_KIND_LABEL: Record<ExploratoryNoteKind, string> = {
  exploratory: 'Descriptive',
  linguistic: 'Linguistic',
  conceptual: 'Conceptual',
}

/** What can be written on a turn: a note of one kind, or a statement. */
export type WrittenKind = Exclude<AnnotationKind, 'none' | 'voice'>

export const NOTE_KIND_LABELS: Record<WrittenKind, string> = {
  exploratory: 'Descriptive note',
  linguistic: 'Linguistic note',
  conceptual: 'Conceptual note',
  experiential: 'Experiential statement',
}

/** Where each also stands as a line of the interview itself. */
export const SEGMENT_FIELD = { ...NOTE_FIELDS, experiential: 'experiential_statement' } as const

export type SegmentField = (typeof SEGMENT_FIELD)[WrittenKind]

/** The key that starts a note of a kind, as it is shown. */
export const NOTE_KIND_KEY: Record<ExploratoryNoteKind, string> = {
  exploratory: 'D',
  linguistic: 'L',
  conceptual: 'C',
}

export const NOTE_KIND_BY_KEY: Partial<Record<string, ExploratoryNoteKind>> = Object.fromEntries(
  NOTE_KINDS.map((kind) => [NOTE_KIND_KEY[kind].toLowerCase(), kind]),
)
