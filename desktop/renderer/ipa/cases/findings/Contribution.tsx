import type { Annotation } from '../../../../shared/coding/annotations'
import { countOf } from '../../../../shared/plain/countOf'
import type { ComparisonCase } from '../../../../shared/studio/comparisonCases'
import { type StudioDesk, useDesk } from '../../StudioDesk'
import { type EvidenceSummary, evidenceSummary } from '../evidence/crossCaseEvidence'
import type { EvidenceSelection } from '../evidence/EvidenceSelection'
import styles from './ContributionTable.module.css'

interface ContributionProps {
  desk: StudioDesk
  /** The theme, and what it is called. */
  target: EvidenceSelection
  title: string
  at: ComparisonCase
  /** A personal theme of the interview belongs to it. */
  hasPet: boolean
  /** The passages of the interview. */
  annotations: readonly Annotation[]
}

/** What one interview gives to one theme. */
export function Contribution(props: ContributionProps) {
  const { desk, target, title, at, hasPet, annotations } = props
  const isShown = useDesk(
    desk,
    ({ evidence }) =>
      evidence?.kind === target.kind && evidence.id === target.id && evidence.caseId === at.id,
  )
  const summary = evidenceSummary(annotations)
  if (summary.items === 0 && !hasPet) {
    return (
      <span role="note" aria-label={`${at.label}: no evidence linked`} className={styles.noLink}>
        No link
      </span>
    )
  }
  const label = labelOf(summary)
  const description = descriptionOf(summary)
  return (
    <button
      type="button"
      title={description}
      aria-label={`${title}, ${at.label}: ${label}. ${description}`}
      aria-pressed={isShown}
      className={styles.link}
      onClick={() => desk.set({ evidence: { ...target, caseId: at.id } })}
    >
      {label}
      {summary.flags.length > 0 && <small>Your flags · {summary.flags.length}</small>}
    </button>
  )
}

function labelOf({ items, statements }: EvidenceSummary): string {
  if (items === 0) return 'Personal theme linked'
  return statements > 0 ? `Linked · ${countOf(statements, 'statement')}` : 'Passages linked'
}

function descriptionOf({ items, flags }: EvidenceSummary): string {
  if (items === 0) return 'No passages linked yet'
  const passages = countOf(items, 'linked passage')
  return flags.length > 0
    ? `${passages}. Flags: ${flags.map(([label]) => label).join(', ')}`
    : passages
}
