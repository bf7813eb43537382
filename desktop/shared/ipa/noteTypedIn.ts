import type { ExploratoryNoteKind } from '../coding/annotations'
import type { NoteChanges } from '../notes/noteChanges'
import { sameStart } from '../plain/sameStart'
import { lineBlocks } from './noteField'
import type { PageNote } from './pageNotes'

const backwards = (text: string) => [...text].reverse().join('')

/**
 * A note with a record whose lines alone are changed by what is typed into a field, and its text from now on. Without
 * it, the note would lose its lines, and with them its place beside the words. Nothing while its lines are all deleted:
 * they may be written anew.
 */
export function noteTypedIn(
  notes: readonly PageNote[],
  kind: ExploratoryNoteKind,
  before: string,
  after: string,
): NoteChanges {
  const start = sameStart(before, after)
  const [rest, now] = [before.slice(start), after.slice(start)]
  const end = before.length - sameStart(backwards(rest), backwards(now))
  const note = notes.find(
    ({ kind: its, block }) => its === kind && block && block.start <= start && end <= block.end,
  )
  if (!note?.block || !note.annotationId) return {}
  const lines = after.slice(note.block.start, note.block.end + after.length - before.length)
  const isWhole = lineBlocks(lines, note.text).length > 0
  if (isWhole || !lines.trim()) return {}
  return { [note.annotationId]: { note_kind: kind, note_text: lines.trim() } }
}
