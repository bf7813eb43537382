import { type ComponentProps, type ReactNode, useId } from 'react'
import { Icon } from '../frame/controls/Icon'
import text from '../frame/controls/text.module.css'
import { holdStill } from '../frame/holdStill'
import styles from './WorkCard.module.css'

interface WorkCardProps extends ComponentProps<'article'> {
  name: string
  /** Stands before the name. */
  mark?: ReactNode
  /** How much it holds, in a word or two. */
  count: string
  isOpen: boolean
  onToggle: () => void
  /** Stands beside the name. */
  action?: ReactNode
  /** What is said of it also while it is closed, two lines each. Those without words are left out. */
  facts?: readonly (string | false | undefined)[]
  /** Drawn only while it is open. */
  children: ReactNode
}

/** Something that the researcher develops: its name, and all else while it is open. */
export function WorkCard(props: WorkCardProps) {
  const { name, mark, count, isOpen, onToggle, action, facts = [], children, ...article } = props
  const contentId = useId()
  return (
    <article {...article} data-open={isOpen || undefined} className={styles.card}>
      <header className={styles.head}>
        <h3>
          <button
            type="button"
            aria-expanded={isOpen}
            aria-controls={isOpen ? contentId : undefined}
            className={styles.name}
            // A card above it may close, and would take it out of sight.
            onClick={({ currentTarget }) => holdStill(currentTarget, onToggle)}
          >
            <Icon name="chevronRight" />
            {mark}
            <span className={text.twoLines}>{name.trim() || 'Unnamed'}</span>
            <span className={styles.count}>{count}</span>
          </button>
        </h3>
        {action}
      </header>
      {facts.map(
        (fact) =>
          fact && (
            <p key={fact} className={`${styles.fact} ${text.twoLines}`}>
              {fact}
            </p>
          ),
      )}
      {isOpen && (
        <div id={contentId} className={styles.content}>
          {children}
        </div>
      )}
    </article>
  )
}
