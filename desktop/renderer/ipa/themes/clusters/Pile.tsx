/*
 * Draws one place of an arrangement as a list of statement cards that also takes drops. The keys
 * come from the caller, and each is looked up among the statements of the case work. Drops and the
 * removal button both end in the move function of the shared clusters object, which queues the
 * changed arrangement for saving.
 */
import type { ReactNode } from 'react'
import buttons from '../../../frame/controls/buttons.module.css'
import { useRowsInReach } from '../../../frame/useRowsInReach'
import { useSteadyFocus } from '../../../frame/useSteadyFocus'
import styles from './Clusters.module.css'
import { StatementCard } from './StatementCard'
import { useClusterDrop } from './useClusterDrop'
import type { Clusters } from './useClusters'

interface PileProps {
  clusters: Clusters
  /** Where statements go that are dropped here: the id of a cluster, "available" or "aside". */
  target: string
  label: string
  head: ReactNode
  keys: readonly string[]
  /** Said while there are none. */
  none?: string
  children?: ReactNode
}

/** A place for statements in an arrangement. */
export function Pile({ clusters, target, label, head, keys, none, children }: PileProps) {
  const { work, move } = clusters
  // Spread on the whole section, so a drop on the heading or on an empty pile counts as well as
  // one on a card.
  const drop = useClusterDrop(clusters, target)
  const steady = useSteadyFocus<HTMLUListElement>()
  // Only the rows are drawn, while the text for an empty pile goes by the full list of keys.
  const { rows, end } = useRowsInReach(keys)
  return (
    <section aria-label={label} className={styles.pile} {...drop}>
      {head}
      {none && keys.length === 0 && <p className={styles.small}>{none}</p>}
      <ul {...steady}>
        {rows.map((key) => {
          // An arrangement stores just keys, so one may be left whose statement is no longer
          // found. It still gets a card, as otherwise it would stay in the arrangement with no way
          // to take it out.
          const statement = work.statements.find((one) => one.key === key)
          return statement ? (
            <StatementCard key={key} clusters={clusters} statement={statement} />
          ) : (
            <li key={key} className={styles.card}>
              <p>Source statement unavailable</p>
              <button
                type="button"
                className={buttons.quiet}
                onClick={() => move('available', [key])}
              >
                Remove from arrangement
              </button>
            </li>
          )
        })}
      </ul>
      {end}
      {children}
    </section>
  )
}
