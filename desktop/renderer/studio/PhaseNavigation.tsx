import { Fragment, useRef } from 'react'
import { PhysicsNavBlob } from './blob/PhysicsNavBlob'
import { PhaseIndicator } from './PhaseIndicator'
import styles from './PhaseNavigation.module.css'

export interface WorkspacePhase {
  id: string
  label: string
  disabled?: boolean
}

export interface PhasesProps {
  phases: readonly WorkspacePhase[]
  current: string
  onPhase: (id: string) => void
  navLabel?: string
  /** They stand beside the study's title as quiet names with "›" between them, instead of in a row of tabs below it. */
  phasesInHeader?: boolean
  /** A soft bubble drifts behind the tabs. */
  navBlob?: boolean
}

/** The places to work in a studio. */
export function PhaseNavigation(props: PhasesProps) {
  const { phases, current, navLabel = 'Analysis workspace', phasesInHeader, navBlob } = props
  const bar = useRef<HTMLElement>(null)
  const place = phases.findIndex(({ id }) => id === current)
  return (
    <nav ref={bar} aria-label={navLabel} className={phasesInHeader ? styles.path : styles.tabs}>
      {phasesInHeader && <PhaseIndicator current={current} />}
      {navBlob && (
        <PhysicsNavBlob bar={bar} activeIndex={Math.max(place, 0)} phaseCount={phases.length} />
      )}
      <PhaseButtons {...props} />
    </nav>
  )
}

/** The same, in the strip that is left of a studio's frame while one reads. */
export const FoldedPhases = (props: PhasesProps) => (
  // biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields.
  <div role="group" aria-label={props.navLabel ?? 'Analysis workspace'} className={styles.path}>
    <PhaseButtons {...props} />
  </div>
)

const PhaseButtons = ({ phases, current, onPhase, phasesInHeader }: PhasesProps) =>
  phases.map(({ id, label, disabled }, index) => (
    <Fragment key={id}>
      {phasesInHeader && index > 0 && (
        <span aria-hidden="true" className={styles.between}>
          ›
        </span>
      )}
      <button
        type="button"
        aria-current={id === current ? 'page' : undefined}
        disabled={disabled}
        data-bold={label}
        className={styles.phase}
        onClick={() => onPhase(id)}
      >
        {label}
      </button>
    </Fragment>
  ))
