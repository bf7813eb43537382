import { memo, type ReactNode, useId } from 'react'
import type { CodeCategory } from '../../../shared/coding/codeCategories'
import { countOf } from '../../../shared/plain/countOf'
import buttons from '../../frame/controls/buttons.module.css'
import { Icon } from '../../frame/controls/Icon'
import text from '../../frame/controls/text.module.css'
import { ThemeDot } from '../ThemeDot'
import styles from './CategoryCard.module.css'

interface CategoryCardProps {
  category: CodeCategory
  /** None for an archived category. */
  hue: number | undefined
  /** Name of its parent. */
  within: string | undefined
  /** Names of the categories it replaced. */
  revisedFrom: string
  summary: string | undefined
  /** Codes are added to it. */
  isTarget: boolean
  isOpen: boolean
  onOpen: (categoryId: string) => void
  onTake: (categoryId: string) => void
  children: ReactNode
}

/** One category: its name and what it comes from, and all else while it is open. */
export const CategoryCard = memo(function CategoryCard(props: CategoryCardProps) {
  const { category, hue, within, revisedFrom, summary, isTarget, isOpen, onOpen, onTake } = props
  const { id, name, codeIds, archived } = category
  const contentId = useId()
  return (
    <article data-category={id} data-open={isOpen || undefined} className={styles.card}>
      <header className={styles.head}>
        <h3>
          <button
            type="button"
            aria-expanded={isOpen}
            aria-controls={isOpen ? contentId : undefined}
            className={styles.name}
            onClick={() => onOpen(isOpen ? '' : id)}
          >
            <Icon name="chevronRight" />
            {hue !== undefined && <ThemeDot id={id} hue={hue} />}
            <span className={text.twoLines}>{name}</span>
            <span className={styles.count}>{countOf(codeIds.length, 'code')}</span>
          </button>
        </h3>
        {!archived && !isTarget && (
          <button
            type="button"
            className={buttons.quiet}
            onClick={() => {
              onTake(id)
              onOpen(id)
            }}
          >
            Add codes here
          </button>
        )}
      </header>
      {!isOpen && summary && <p className={`${styles.fact} ${text.twoLines}`}>{summary}</p>}
      {within !== undefined && <p className={styles.fact}>Within {within}</p>}
      {revisedFrom && <p className={styles.fact}>Revised from {revisedFrom}</p>}
      {isOpen && (
        <div id={contentId} className={styles.content}>
          {props.children}
        </div>
      )}
    </article>
  )
})
