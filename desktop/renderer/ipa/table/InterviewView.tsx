import { EmptyState } from '../../frame/controls/EmptyState'
import { Waiting } from '../../frame/controls/Waiting'
import type { StudioParts } from '../StudioParts'

/** The interview that is shown: its table, or its words to be read. */
export function InterviewView({ desk, reading }: StudioParts) {
  if (desk.project.transcripts.length === 0) {
    return (
      <EmptyState title="Select a transcript, code, quotation, theme or memo from the library.">
        Choose an interview to read, write notes or develop themes.
      </EmptyState>
    )
  }
  if (!reading.open) return reading.error ? null : <Waiting>Opening interview…</Waiting>
  return reading.open.words.segments.map((turn) => <p key={turn.id}>{turn.text}</p>)
}
