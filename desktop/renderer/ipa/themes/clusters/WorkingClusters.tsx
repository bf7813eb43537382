/*
 * Frames the sorting of statements in a fold: its head tells how many arrangements there are, its
 * body shows the chosen one or offers to start the first. All state of the sorting comes from
 * useClusters, and whether the fold is open belongs to the parent. The body is rendered only while
 * open.
 */
import { countOf } from '../../../../shared/plain/countOf'
import buttons from '../../../frame/controls/buttons.module.css'
import { EmptyState } from '../../../frame/controls/EmptyState'
import { Fold } from '../../../frame/controls/Fold'
import { useSteadyFocus } from '../../../frame/useSteadyFocus'
import { ReadState } from '../../../study/ReadState'
import type { CaseWork } from '../useCaseWork'
import { Arrangement } from './Arrangement'
import styles from './Clusters.module.css'
import { useClusters } from './useClusters'

interface WorkingClustersProps {
  work: CaseWork
  isOpen: boolean
  /**
   * Told the state the fold has reached, not asked to flip it, so hearing the same value twice
   * does no harm.
   */
  onOpen: (isOpen: boolean) => void
  /** A cluster has become a personal theme, above. */
  onAdopted: (petId: string) => void
}

/** Where statements are sorted by the way, before any of it is a theme. */
export function WorkingClusters({ work, isOpen, onOpen, onAdopted }: WorkingClustersProps) {
  // Called outside the part that depends on isOpen, so the chosen arrangement and the ticks
  // outlast closing the fold, and the head can count arrangements while it is closed.
  const clusters = useClusters(work)
  // As shown falls back to the first arrangement, it is missing only when there are none. The
  // offer to start also waits for reading.value, so it does not appear while arrangements are
  // still being read. The button calls start without arguments, since the click event would
  // otherwise be taken for an arrangement to copy.
  const { arrangements, reading, shown, start, isLocked } = clusters
  const steady = useSteadyFocus<HTMLDivElement>()
  return (
    <Fold
      open={isOpen}
      onToggle={({ currentTarget }) => onOpen(currentTarget.open)}
      className={styles.clusters}
      title={
        <>
          <h2>Working clusters</h2>
          <span className={styles.small}>
            {arrangements.length > 0
              ? countOf(arrangements.length, 'saved arrangement')
              : 'Try an arrangement before making a personal theme'}
          </span>
        </>
      }
    >
      {isOpen && (
        <div {...steady}>
          <p className={styles.hint}>
            Cluster related experiential statements. Name the connections you see, then develop a
            Personal Experiential Theme (PET) when ready.
          </p>
          <ReadState of={[reading]} waiting="Opening arrangements…" />
          {shown && <Arrangement clusters={clusters} shown={shown} onAdopted={onAdopted} />}
          {reading.value && !shown && (
            <EmptyState
              title="Explore connections between statements"
              action={
                <button
                  type="button"
                  disabled={isLocked}
                  className={buttons.primary}
                  onClick={() => start()}
                >
                  Start an arrangement
                </button>
              }
            >
              Your statements stay linked to their words and audio. You decide when a cluster is
              ready to become a personal theme.
            </EmptyState>
          )}
        </div>
      )}
    </Fold>
  )
}
