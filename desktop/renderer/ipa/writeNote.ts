import { NOTE_FIELDS } from '../../shared/coding/noteFields'
import { NOTE_KINDS, type SegmentField } from '../../shared/coding/noteKinds'
import { noteTypedIn } from '../../shared/ipa/noteTypedIn'
import { pageNotes } from '../../shared/ipa/pageNotes'
import type { StudioDesk } from './StudioDesk'

/**
 * What is typed into a turn's notes: it shows at once, and is stored after a pause. A note that is changed alone keeps
 * its record, and so its words.
 */
export function writeNote(desk: StudioDesk, turnId: string, field: SegmentField, text: string) {
  // Until then, an undo is no longer that of the last notice.
  desk.forgetOffer()
  const { open } = desk
  const turn = open?.interview.getTurn(turnId)
  if (!open || !turn) return
  const kind = NOTE_KINDS.find((each) => NOTE_FIELDS[each] === field)
  const notes = pageNotes(turn, open.interview.withNotes(open.extracts[turnId] ?? []))
  if (desk.emptiedNote?.turnId === turnId) notes.push(desk.emptiedNote.note)
  const typed = kind && noteTypedIn(notes, kind, turn[field], text)
  desk.emptiedNote = typed?.emptied && { turnId, note: typed.emptied }
  open.interview.write(turnId, { [field]: text }, typed?.changes)
}
