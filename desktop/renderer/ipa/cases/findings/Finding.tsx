import { useMemo } from 'react'
import { countOf } from '../../../../shared/plain/countOf'
import buttons from '../../../frame/controls/buttons.module.css'
import { Fold } from '../../../frame/controls/Fold'
import text from '../../../frame/controls/text.module.css'
import type { StudioDesk } from '../../StudioDesk'
import {
  evidenceSummary,
  type GroupThemeEvidence,
  isForWriteup,
} from '../evidence/crossCaseEvidence'
import styles from './Findings.module.css'
import { GroupMemo } from './GroupMemo'

interface FindingProps {
  desk: StudioDesk
  group: GroupThemeEvidence
  /** From 1. */
  number: number
}

/** One group theme as a finding: what is written on it, and the way to what it rests on. */
export function Finding({ desk, group, number }: FindingProps) {
  const { theme, pets, annotations, caseIds } = group
  const { id, name } = theme
  const { statements } = useMemo(() => evidenceSummary(annotations), [annotations])
  const marked = annotations.filter(isForWriteup).length
  const counts = [
    countOf(pets.length, 'personal theme'),
    countOf(statements, 'statement'),
    countOf(caseIds.length, 'linked interview'),
  ]
  return (
    <article aria-label={`Finding: ${name}`} className={styles.finding}>
      <header>
        <span aria-hidden="true" className={styles.number}>
          {String(number).padStart(2, '0')}
        </span>
        <h3 title={name} className={`${styles.name} ${text.twoLines}`}>
          {name}
        </h3>
        <p className={text.small}>{counts.join(' · ')}</p>
      </header>
      <GroupMemo desk={desk} get={theme} />
      <Strands theme={theme} />
      <footer className={styles.actions}>
        <button
          type="button"
          className={buttons.quiet}
          onClick={() => desk.set({ evidence: { kind: 'get', id } })}
        >
          Show evidence
        </button>
        {marked > 0 && (
          <button
            type="button"
            className={buttons.quiet}
            onClick={() => desk.set({ evidence: { kind: 'get', id, writeup: true } })}
          >
            {countOf(marked, 'quotation')} marked for write-up
          </button>
        )}
      </footer>
    </article>
  )
}

/** Where a group theme agrees, where it doesn't, and what is within it. */
function Strands({ theme }: Pick<GroupThemeEvidence, 'theme'>) {
  const { convergence_notes, divergence_notes, subthemes = [] } = theme
  if (!convergence_notes && !divergence_notes && subthemes.length === 0) return null
  return (
    <Fold title="Convergence, divergence and subthemes" className={styles.strands}>
      {convergence_notes && (
        <section>
          <h4>Convergence</h4>
          <p>{convergence_notes}</p>
        </section>
      )}
      {divergence_notes && (
        <section>
          <h4>Divergence</h4>
          <p>{divergence_notes}</p>
        </section>
      )}
      {subthemes.length > 0 && (
        <section>
          <h4>Subthemes</h4>
          <ul>
            {subthemes.map(({ id, name, divergent }) => (
              <li key={id}>
                {name}
                {divergent && ' · Marked divergent'}
              </li>
            ))}
          </ul>
        </section>
      )}
    </Fold>
  )
}
