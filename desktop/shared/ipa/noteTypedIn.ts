import type { ExploratoryNoteKind } from '../coding/annotations'
import type { NoteChanges } from '../notes/noteChanges'
import { sameStart } from '../plain/sameStart'
import { lineBlocks } from './noteField'
import type { PageNote } from './pageNotes'

const backwards = (text: string) => text.split('').reverse().join('')

/** Where a text was changed into another. Letters repeat: that can be told from its start, or from its end. */
function changesIn(before: string, after: string): [start: number, end: number][] {
  const most = Math.min(before.length, after.length)
  const start = sameStart(before, after)
  const end = sameStart(backwards(before), backwards(after))
  return [
    [start, before.length - Math.min(end, most - start)],
    [Math.min(start, most - end), before.length - end],
  ]
}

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
  const ofKind = notes.filter((note) => note.kind === kind)
  const [note] = changesIn(before, after).flatMap(([start, end]) =>
    ofKind.filter(({ block }) => block && block.start <= start && end <= block.end),
  )
  if (!note?.block || !note.annotationId) return {}
  const block = { ...note.block, end: note.block.end + after.length - before.length }
  const lines = after.slice(block.start, block.end)
  if (!lines.trim()) return { emptied: { ...note, block } }
  if (lineBlocks(lines, note.text).length > 0) return {}
  return { changes: { [note.annotationId]: { note_kind: kind, note_text: lines.trim() } } }
}
