/*
 * Chooses the words under which adding, removing or changing an extract appears among the undo
 * steps. Each function tries its cases in turn and the first match wins, so the order decides what
 * a change of several fields is called. A change is named by what happens to the note if it can
 * be, and otherwise by its fields.
 */
import type {
  AnnotationKind,
  AnnotationPatch,
  ExploratoryNoteKind,
  NewAnnotation,
} from '../../../shared/coding/annotations'
import { isNoteKind } from '../../../shared/coding/noteFields'
import { quoteName } from '../../store/quoteName'

/** How undo labels call the notes. */
const NOTE_WORDS: Record<ExploratoryNoteKind, string> = {
  exploratory: 'descriptive',
  linguistic: 'linguistic',
  conceptual: 'conceptual',
}

export function addLabel(input: NewAnnotation): string {
  const { note_kind, note_text, pet } = input
  if (note_kind === 'experiential') {
    return `Add experiential statement${pet ? ` to${quoteName(pet)}` : ''}`
  }
  // Asked before the kind of note, so a linguistic note added with the theme “Loss” reads as a
  // link to “Loss”.
  if (pet) return `Link extract to${quoteName(pet)}`
  if (isNoteKind(note_kind) && note_text?.trim()) return `Add ${NOTE_WORDS[note_kind]} note`
  // Content outranks marks and the quote bank: an extract with a theme that is also saved as a
  // quotation reads “Add extract”.
  if (input.code_ids?.length || input.theme || input.memo || input.get) return 'Add extract'
  // Flags that are all false don't count as marking.
  if (Object.values(input.flags ?? {}).includes(true)) return 'Mark passage'
  return input.in_quote_bank ? 'Save quotation' : 'Add extract'
}

/** Every kind below is that of the stored record, and absent when there is none. */
export function removeLabel(kind: AnnotationKind | undefined): string {
  if (!kind || kind === 'none') return 'Delete extract'
  return kind === 'experiential' ? 'Remove statement' : 'Remove note'
}

export function changeLabel(patch: AnnotationPatch, kind: AnnotationKind | undefined): string {
  // Comes first because a clearing patch also carries note_text and would otherwise read as an
  // edit. Where the stored kind is 'none' there is no note to remove, and the label goes by field.
  if (clearsNote(patch) && kind && kind !== 'none') return removeLabel(kind)
  const newKind = movedTo(patch, kind)
  if (newKind) return `Change note to ${NOTE_WORDS[newKind]}`
  // A kind that is neither experiential nor in NOTE_WORDS, such as 'voice', falls through to the
  // general label.
  if (kind && patch.note_text !== undefined && patch.note_kind === undefined) {
    if (kind === 'experiential') return 'Edit statement'
    if (isNoteKind(kind)) return 'Edit note'
  }
  return fieldLabel(patch)
}

/** A note goes, and the extract stays. */
const clearsNote = ({ note_kind, note_text }: AnnotationPatch): boolean =>
  note_kind === 'none' && note_text === ''

/** The kind of note that a patch makes of a note of another kind. */
const movedTo = (
  { note_kind }: AnnotationPatch,
  kind: AnnotationKind | undefined,
): ExploratoryNoteKind | undefined =>
  kind && note_kind && isNoteKind(kind) && isNoteKind(note_kind) && kind !== note_kind
    ? note_kind
    : undefined

/** By the first field that the patch carries. */
function fieldLabel({ pet, get, in_quote_bank, ...patch }: AnnotationPatch): string {
  // An empty string unlinks, whereas undefined means that the patch doesn't touch the field. So {
  // pet: '', get: 'Belonging' } reads “Unlink extract from theme”.
  if (pet !== undefined) return linkLabel(pet, 'theme')
  if (get !== undefined) return linkLabel(get, 'group theme')
  if (patch.note_text !== undefined) return 'Edit statement / note'
  if (in_quote_bank !== undefined) {
    return in_quote_bank ? 'Add to quote bank' : 'Remove from quote bank'
  }
  if (patch.flags !== undefined) return 'Change marks'
  if (patch.color !== undefined) return 'Change colour tag'
  return patch.code_ids === undefined ? 'Edit extract' : 'Change codes'
}

/**
 * No space before the name, as quoteName brings its own.
 */
const linkLabel = (theme: string, what: string): string =>
  theme ? `Link extract to${quoteName(theme)}` : `Unlink extract from ${what}`
