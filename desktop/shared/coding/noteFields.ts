import type { ExploratoryNoteKind } from './annotations'

/** Where a note on a turn also stands as a line of the interview itself. */
export const NOTE_FIELDS = {
  exploratory: 'exploratory_notes',
  linguistic: 'linguistic_notes',
  conceptual: 'conceptual_notes',
} as const satisfies Record<ExploratoryNoteKind, string>

export const isNoteKind = (kind: string): kind is ExploratoryNoteKind =>
  Object.hasOwn(NOTE_FIELDS, kind)
