import type { Annotation, ExploratoryNoteKind } from '../coding/annotations'
import { NOTE_FIELDS } from '../coding/noteFields'
import { NOTE_KINDS } from '../coding/noteKinds'
import {
  isWholeTurnSpan,
  type Quotation,
  resolveStatementSpan,
  type StatementSpan,
} from '../coding/statementSpan'
import { byText } from '../plain/byText'
import type { TranscriptSegment } from '../transcript/transcriptDocument'
import { claimBlocks, freeCore, type NoteBlock } from './noteField'
import type { PlacedNote } from './turnMarks'

/** An exploratory note as it stands beside its turn. */
export interface PageNote {
  /** "ann:" and the id of its record; or "free:", the turn's id and the kind. */
  key: string
  kind: ExploratoryNoteKind
  text: string
  annotationId?: string
  /** The words that it is about; none when it is about the whole turn. */
  span?: StatementSpan
  /** Its lines in the turn's field. The free note has those that are left. */
  block?: NoteBlock
}

/** What a note is about. Words that are gone, or that could be meant twice, leave it to the whole turn. */
export function noteSpan(note: Quotation, text: string): StatementSpan | undefined {
  const words = { quote: note.quote.trim() }
  const span = resolveStatementSpan(note, text) ?? resolveStatementSpan(words, text)
  return isWholeTurnSpan(span, text) ? undefined : span
}

type Turn = Pick<TranscriptSegment, 'id' | 'text' | (typeof NOTE_FIELDS)[ExploratoryNoteKind]>

/**
 * The notes on a turn, given its extracts: for each kind those with a record, the oldest first, and then what else
 * stands in the turn's field.
 */
export const pageNotes = (turn: Turn, extracts: readonly Annotation[]): PageNote[] =>
  NOTE_KINDS.flatMap((kind) => {
    const field = turn[NOTE_FIELDS[kind]]
    if (!field.trim()) return []
    const notes = extracts
      .filter(({ note_kind }) => note_kind === kind)
      .sort(byText(({ created_at }) => created_at))
    const texts = notes.map(({ note_text }) => note_text.trim())
    const noted = claimBlocks(field, texts).flatMap((block, index): PageNote[] => {
      const [note, text] = [notes[index], texts[index]]
      if (!block || !note || !text) return []
      const span = noteSpan(note, turn.text)
      return [{ key: `ann:${note.id}`, kind, text, annotationId: note.id, span, block }]
    })
    const { text } = freeCore(field, claimedBlocks(noted, kind))
    return text.trim() ? [...noted, { key: `free:${turn.id}:${kind}`, kind, text }] : noted
  })

export const claimedBlocks = (notes: readonly PageNote[], kind: ExploratoryNoteKind): NoteBlock[] =>
  notes.flatMap((note) => (note.kind === kind && note.block ? [note.block] : []))

/** Where notes stand that are about some words of their turn. */
export const placedNotes = (turn: Turn, extracts: readonly Annotation[]): PlacedNote[] =>
  pageNotes(turn, extracts).flatMap(({ kind, span }) => (span ? { kind, ...span } : []))
