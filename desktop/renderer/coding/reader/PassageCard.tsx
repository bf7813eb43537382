import type { ReactNode } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import { LongText } from '../../frame/controls/LongText'
import text from '../../frame/controls/text.module.css'
import { languageOf } from '../../study/languageOf'
import { revealPassage } from './goTo'
import styles from './PassageCard.module.css'
import type { ReaderPane } from './ReaderPane'
import { useReader } from './useReader'

interface PassageCardProps {
  pane: ReaderPane
  extract: Annotation
  /** Whose words they are, where that may be anybody. */
  who?: string
  /** What pressing the quotation does. */
  label: string
  /** What to do instead of showing it in this interview. */
  onOpen?: () => void
  children: ReactNode
}

/** Marked words in the side panel, lit together with those in the text. */
export function PassageCard({ pane, extract, who, label, onOpen, children }: PassageCardProps) {
  const { id, quote } = extract
  const isLit = useReader(pane, ({ pointed, picked }) => pointed === id || picked === id)
  const isSpoken = useReader(pane, ({ spoken }) => spoken === id)
  const point = () => pane.set({ pointed: id })
  const leave = () => {
    if (pane.get().pointed === id) pane.set({ pointed: '' })
  }
  return (
    <article
      data-passage-card={id}
      data-lit={isLit || undefined}
      data-spoken={(isSpoken && !isLit) || undefined}
      className={styles.card}
      onPointerEnter={point}
      onPointerLeave={leave}
    >
      {who && <p className={text.small}>{who}</p>}
      <LongText text={quote}>
        {(cut) => (
          <button
            type="button"
            aria-description={label}
            className={styles.quote}
            onFocus={point}
            onBlur={leave}
            onClick={onOpen ?? (() => revealPassage(pane, extract))}
          >
            <span lang={languageOf(extract)} className={cut}>
              “{quote}”
            </span>
          </button>
        )}
      </LongText>
      {children}
    </article>
  )
}
