import type { ExploratoryNoteKind } from '../coding/annotations'
import type { NoteChanges } from '../notes/noteChanges'
import { sameStart } from '../plain/sameStart'
import { lineBlocks } from './noteField'
import type { PageNote } from './pageNotes'

const backwards = (text: string) => [...text].reverse().join('')

interface TypedNote {
  /** Of its record. */
  changes?: NoteChanges
  /** Its lines were all deleted. With it among the notes, what is typed in their place next is its text. */
  emptied?: PageNote
}

/**
 * What becomes of a note with a record when its lines alone are changed by what is typed into a field. Without that,
 * the note would lose its lines, and with them its place beside the words.
 */
export function noteTypedIn(
  notes: readonly PageNote[],
  kind: ExploratoryNoteKind,
  before: string,
  after: string,
): TypedNote {
  const start = sameStart(before, after)
  const [rest, now] = [before.slice(start), after.slice(start)]
  const end = before.length - sameStart(backwards(rest), backwards(now))
  const note = notes.find(
    ({ kind: its, block }) => its === kind && block && block.start <= start && end <= block.end,
  )
  if (!note?.block || !note.annotationId) return {}
  const block = { ...note.block, end: note.block.end + after.length - before.length }
  const lines = after.slice(block.start, block.end)
  if (!lines.trim()) return { emptied: { ...note, block } }
  if (lineBlocks(lines, note.text).length > 0) return {}
  return { changes: { [note.annotationId]: { note_kind: kind, note_text: lines.trim() } } }
}
