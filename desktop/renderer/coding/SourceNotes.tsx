/*
 * Lists the notes for a quotation's line: first those in the turn's own fields, then annotations
 * on the same transcript and line. An annotation whose text is already found in the turn's field
 * of its kind is left out, so it is not listed twice. With no notes left, nothing is drawn.
 */
import type { Annotation } from '../../shared/coding/annotations'
import { isNoteKind, NOTE_FIELDS } from '../../shared/coding/noteFields'
import { NOTE_KIND_LABEL, NOTE_KINDS } from '../../shared/coding/noteKinds'
import { lineBlocks } from '../../shared/ipa/noteField'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import styles from './CaseEvidence.module.css'
import type { SourceContextRequest } from './sourceContext'

interface SourceNotesProps {
  source: SourceContextRequest
  turn: TranscriptSegment | undefined
  annotations: readonly Annotation[]
}

/** What the researcher noted on the line that a quotation is from. */
export function SourceNotes({ source, turn, annotations }: SourceNotesProps) {
  const { transcriptId, statement } = source
  // One entry for each kind, in the order of `NOTE_KINDS`. Without a turn the notes are undefined
  // and are dropped below.
  const ofTurn = NOTE_KINDS.map((kind) => ({
    id: kind,
    title: NOTE_KIND_LABEL[kind],
    note: turn?.[NOTE_FIELDS[kind]],
  }))
  /** A note on some words of a turn is also a line of that turn. */
  const isOfTurn = ({ note_kind, note_text }: Annotation) =>
    isNoteKind(note_kind) &&
    lineBlocks(turn?.[NOTE_FIELDS[note_kind]] ?? '', note_text.trim()).length > 0
  // An annotation of a kind that `isNoteKind` does not accept cannot match a field of the turn, so
  // it stays, titled "Note".
  const ofLine = annotations
    .filter(
      (one) =>
        one.transcript_id === transcriptId &&
        one.line_number === statement.line &&
        one.note_kind !== 'experiential' &&
        !isOfTurn(one),
    )
    .map(({ id, note_kind, note_text }) => ({
      id,
      title: isNoteKind(note_kind) ? NOTE_KIND_LABEL[note_kind] : 'Note',
      note: note_text,
    }))
  // Drops missing and empty notes from both lists, so no title stands alone.
  const notes = [...ofTurn, ...ofLine].filter(({ note }) => note)
  if (notes.length === 0) return null
  return (
    <dl className={styles.notes}>
      {notes.map(({ id, title, note }) => (
        <div key={id}>
          <dt>{title}</dt>
          <dd>{note}</dd>
        </div>
      ))}
    </dl>
  )
}
