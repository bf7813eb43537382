/*
 * Writes what a study holds as one line of parts with dots between them. The summary and the
 * number of reflections come in as props and the passages from a hook; until all three are there,
 * an empty paragraph is drawn. Then `partsOf` turns transcripts and counts into parts, and `Part`
 * draws each as a link or as plain words.
 */
import { Fragment } from 'react'
import { Link } from 'react-router'
import { participantStatus } from '../../shared/interviews/participantStatus'
import type { ProjectDetailForScreens } from '../../shared/study/projectRecords'
import { isDone, useDoneMarks } from '../interviews/doneMarks'
import { awaitsInterviews } from '../interviews/recordings'
import { usePassageCounts } from '../study/useStored'
import styles from './LedgerLine.module.css'
import { type LedgerPart, ledger, overviewProgress, summariseOutstanding } from './ledger'
import type { OverviewSummary } from './useOverviewSummary'

interface LedgerLineProps {
  project: ProjectDetailForScreens
  summary: OverviewSummary | undefined
  /** None until they are counted. */
  reflections: number | undefined
}

/** One line that says what the study holds. Its place is kept until that is counted. */
export function LedgerLine({ project, summary, reflections }: LedgerLineProps) {
  useDoneMarks()
  const { value: passages } = usePassageCounts(project.id)
  // Reflections are compared with undefined because 0 is a finished count; a test for truth would
  // leave the line of a study without reflections empty for good.
  const isCounted = summary && passages && reflections !== undefined
  const parts = isCounted ? partsOf(project, { ...summary, reflections }, passages) : []
  return (
    <p className={styles.ledger}>
      {parts.map((part, index) => (
        <Fragment key={part.key}>
          {index > 0 && <span aria-hidden="true"> · </span>}
          <Part part={part} base={`/projects/${project.id}`} />
        </Fragment>
      ))}
    </p>
  )
}

function partsOf(
  project: ProjectDetailForScreens,
  counts: Parameters<typeof ledger>[1],
  passages: Record<string, number>,
): LedgerPart[] {
  const { method_type, transcripts } = project
  // A transcript without an entry in `passages` counts as 0 and so as not analysed.
  const rows = transcripts.map(({ id, pseudonymised, status }) => ({
    pseudonymised,
    status,
    analysed: (passages[id] ?? 0) > 0,
  }))
  const { total, inAnalysis, outstanding } = overviewProgress(rows)
  // The pseudonymised are filtered out here, which is why `participantStatus` can be given a plain
  // false below.
  const waiting = outstanding > 0 ? rows.filter(({ pseudonymised }) => !pseudonymised) : []
  const statuses = waiting.map((row) => participantStatus(false, row.status, row.analysed).key)
  const progress = { total, inAnalysis, done: transcripts.filter(isDone).length }
  const parts = ledger(method_type, counts, progress, summariseOutstanding(statuses))
  // While the first is on its way, it isn't true that there are none.
  return awaitsInterviews(project)
    ? parts.filter(({ key, yet }) => key !== 'interviews' || !yet)
    : parts
}

/**
 * A part with an address shows only its text, so a count beside `to` isn't drawn.
 */
function Part({ part: { count, text, yet, to }, base }: { part: LedgerPart; base: string }) {
  if (to) return <Link to={`${base}/${to}`}>{text}</Link>
  return (
    <span data-yet={yet}>
      {count !== undefined && <strong>{count}</strong>} {text}
    </span>
  )
}
