/*
 * Draws a written account as a column of buttons: the introduction, the sections in the order
 * given, the button that adds one, and the closing part if there is one. It keeps no state: a
 * press reports an id, and the parent answers with a new `shown`, which marks the pressed button.
 */
import type { ReactNode } from 'react'
import { countOf } from '../../../shared/plain/countOf'
import buttons from '../../frame/controls/buttons.module.css'
import text from '../../frame/controls/text.module.css'
import { firstClick } from '../../frame/firstClick'
import styles from './FindingsOutline.module.css'

interface FindingsOutlineProps {
  sections: readonly { id: string; title: string; evidenceIds: readonly string[] }[]
  /** Id of what is shown; empty for the introduction. */
  shown: string
  onShow: (id: string) => void
  onAdd: () => void
  /** What closes the account, by id. */
  closing?: { id: string; title: string }
  /**
   * Stands in for a title that is empty or holds nothing but spaces.
   */
  unnamed?: string
  addLabel?: string
}

/** The parts of a written account in their order, and the way to each. */
export function FindingsOutline(props: FindingsOutlineProps) {
  const { sections, closing, onAdd } = props
  const { unnamed = 'Unnamed section', addLabel = 'Add a section' } = props
  // The introduction goes by the empty id, so no section may have that one. A section without
  // quotations passes `false` as its fact, which leaves the small line out.
  const part = (id: string, title: string, fact?: ReactNode) => (
    <button
      key={id}
      type="button"
      aria-pressed={props.shown === id}
      className={styles.part}
      onClick={() => props.onShow(id)}
    >
      <span className={text.twoLines}>{title}</span>
      {fact && <small className={text.small}>{fact}</small>}
    </button>
  )
  return (
    <section aria-label="Findings outline" className={styles.outline}>
      <h2>
        Account {sections.length > 0 && <span className={text.quiet}>{sections.length}</span>}
      </h2>
      {part('', 'Introduction')}
      {sections.map(({ id, title, evidenceIds: { length } }) =>
        part(id, title.trim() || unnamed, length > 0 && countOf(length, 'chosen quotation')),
      )}
      <button type="button" className={buttons.button} onClick={firstClick(onAdd)}>
        {addLabel}
      </button>
      {closing && part(closing.id, closing.title)}
    </section>
  )
}
