import type { ReactNode } from 'react'
import buttons from '../../frame/controls/buttons.module.css'
import { ColorDot } from '../../frame/controls/ColorDot'
import text from '../../frame/controls/text.module.css'
import { holdStill } from '../../frame/holdStill'
import styles from './RecordCard.module.css'
import { OPENS } from './useOpenCard'

interface RecordCardProps {
  record: { id: string; name: string; color: string }
  colorTitle: string
  facts: ReactNode
  /** It holds words that aren't saved yet. */
  isTouched: boolean
  isOpen: boolean
  onToggle: (id: string) => void
  onColor: (color: string) => void
  /** What it says while it is closed. */
  summary: ReactNode
  /** Where it is edited. */
  children: ReactNode
}

/** A code or a theme in a list of its kind. */
export function RecordCard(props: RecordCardProps) {
  const { record, colorTitle, facts, isTouched, isOpen, onToggle, onColor } = props
  const { id, name, color } = record
  const press = isOpen ? 'Close' : 'Open'
  return (
    <li className={styles.card} data-open={isOpen || undefined}>
      <header className={styles.head}>
        <ColorDot color={color} title={colorTitle} onChange={onColor} />
        <h2 title={name} className={`${styles.name} ${text.twoLines}`}>
          {name}
        </h2>
        <div className={styles.facts}>
          {isTouched && !isOpen && <span className={styles.unsaved}>Not saved yet</span>}
          {facts}
        </div>
        <button
          type="button"
          {...{ [OPENS]: id }}
          aria-expanded={isOpen}
          aria-label={`${press} ${name}`}
          className={`${buttons.quiet} ${styles.opens}`}
          // The card that closes may stand above this one.
          onClick={({ currentTarget }) => holdStill(currentTarget, () => onToggle(id))}
        >
          {press}
        </button>
      </header>
      {isOpen ? <div className={styles.body}>{props.children}</div> : props.summary}
    </li>
  )
}
