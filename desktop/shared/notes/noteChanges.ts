import type { Annotation, ExploratoryNoteKind } from '../coding/annotations'

/** What a note with a record is now, or null when it goes. */
export type ChangedNote = {
  note_kind: ExploratoryNoteKind
  note_text: string
} | null

/** Notes that change together with their lines in the interview, by the ids of their records. */
export type NoteChanges = Readonly<Record<string, ChangedNote>>

/** The undo step of what is typed in an interview. */
export const TYPING_STEP = 'Edit transcript notes'

/** What is done to a note or a statement as a whole, also to one without a record. It is undone apart from typing. */
export const NOTE_STEPS = ['Remove note', 'Remove statement', 'Change note'] as const
type NoteStep = (typeof NOTE_STEPS)[number]

/** In the place of a step: a save that repeats in the interview what was just changed in the extracts is undone with that. */
export const REPEATS_EXTRACTS = 'repeats extracts'
export type SaveStep = NoteStep | typeof REPEATS_EXTRACTS

/** What is left of an extract without its note. */
export const WITHOUT_NOTE = {
  note_kind: 'none',
  note_text: '',
} as const satisfies Partial<Annotation>

/** Extracts as they will be once the changes are stored; the same list when none of them changes. */
export const layNotes = (extracts: readonly Annotation[], changes: NoteChanges) =>
  extracts.some(({ id }) => Object.hasOwn(changes, id))
    ? extracts.map((extract) =>
        Object.hasOwn(changes, extract.id)
          ? { ...extract, ...(changes[extract.id] ?? WITHOUT_NOTE) }
          : extract,
      )
    : extracts
