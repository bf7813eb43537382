import { EmptyState } from '../../frame/controls/EmptyState'
import { Waiting } from '../../frame/controls/Waiting'
import { readingStyle } from '../../transcript/readingTypography'
import { useHeardTurn } from '../../transcript/useHeardTurn'
import { useReadingTypography } from '../../transcript/useReadingTypography'
import type { StudioDesk } from '../StudioDesk'
import type { StudioParts } from '../StudioParts'
import type { OpenInterview } from '../useInterview'
import { AnalysisTable } from './AnalysisTable'
import styles from './InterviewView.module.css'
import { useTableLook } from './useTableLook'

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
  return <OpenView key={reading.open.interview.id} desk={desk} open={reading.open} />
}

interface OpenViewProps {
  desk: StudioDesk
  open: OpenInterview
}

function OpenView({ desk, open }: OpenViewProps) {
  const typography = useReadingTypography()
  const look = useTableLook(desk, open)
  const heard = useHeardTurn(() => open.words.segments, open.src)
  return (
    <div
      data-fills=""
      className={styles.view}
      style={readingStyle(typography.size, typography.font)}
    >
      <div className={styles.area}>
        <AnalysisTable desk={desk} open={open} look={look} heard={heard} />
      </div>
    </div>
  )
}
