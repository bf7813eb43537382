import { memo, type ReactNode } from 'react'
import type { CodeCategory } from '../../../shared/coding/codeCategories'
import { countOf } from '../../../shared/plain/countOf'
import buttons from '../../frame/controls/buttons.module.css'
import { holdStill } from '../../frame/holdStill'
import { WorkCard } from '../../studio/WorkCard'
import { ThemeDot } from '../ThemeDot'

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
  /** Said on the card then. */
  taking: string
  isOpen: boolean
  onOpen: (categoryId: string) => void
  onTake: (categoryId: string) => void
  children: ReactNode
}

/** One category: its name and what it comes from, and all else while it is open. */
export const CategoryCard = memo(function CategoryCard(props: CategoryCardProps) {
  const { category, hue, within, revisedFrom, summary, isTarget, taking, isOpen, onOpen, onTake } =
    props
  const { id, name, codeIds, archived } = category
  return (
    <WorkCard
      data-card={id}
      name={name}
      mark={hue !== undefined && <ThemeDot id={id} hue={hue} />}
      count={countOf(codeIds.length, 'code')}
      isOpen={isOpen}
      onToggle={() => onOpen(isOpen ? '' : id)}
      action={
        !archived &&
        (!isTarget || taking) && (
          <button
            type="button"
            aria-pressed={taking ? isTarget : undefined}
            aria-description={name}
            className={buttons.quiet}
            onClick={({ currentTarget }) => holdStill(currentTarget, () => onTake(id))}
          >
            {isTarget ? taking : 'Add codes here'}
          </button>
        )
      }
      facts={[
        !isOpen && summary,
        within !== undefined && `Within ${within}`,
        revisedFrom && `Revised from ${revisedFrom}`,
      ]}
    >
      {props.children}
    </WorkCard>
  )
})
