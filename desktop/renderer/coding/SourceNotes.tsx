import type { Annotation } from '../../shared/coding/annotations'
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
  const ofTurn = [
    { id: 'descriptive', title: 'Descriptive', note: turn?.exploratory_notes },
    { id: 'linguistic', title: 'Linguistic', note: turn?.linguistic_notes },
    { id: 'conceptual', title: 'Conceptual', note: turn?.conceptual_notes },
  ]
  const ofLine = annotations
    .filter(
      ({ transcript_id, line_number, note_kind }) =>
        transcript_id === transcriptId &&
        line_number === statement.line &&
        note_kind !== 'experiential',
    )
    .map(({ id, note_kind, note_text }) => ({ id, title: note_kind, note: note_text }))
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
