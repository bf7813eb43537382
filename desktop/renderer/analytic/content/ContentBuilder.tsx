/*
 * Fits the shared category builder to content analysis by giving it the draft's categories, the
 * ways to change them and a card for the one being worked on. Selection and the category to revise
 * are owned by the caller. A revision request reaches the card as isToRevise, and the card answers
 * through onRevising once it has acted on it.
 */
import { useMemo } from 'react'
import type { AnalyticState } from '../../../shared/analytic/analyticState'
import { CategoryBuilder } from '../../coding/categories/CategoryBuilder'
import type { DrawPassage } from '../../coding/usePassages'
import { type StudioRoad, useDraft } from '../../studio/useWorkspace'
import { ContentCategory } from './ContentCategory'
import { categoryChanges } from './categoryChanges'

interface ContentBuilderProps {
  road: StudioRoad<AnalyticState>
  selected: string
  select: (categoryId: string) => void
  row: DrawPassage
  /** The category whose rules are to be written next. */
  toRevise: string
  /**
   * Handed on to the card, which calls it after focusing the inclusion field. toRevise is not
   * cleared here, so the owner has to do that.
   */
  onRevising: () => void
  onReview: (categoryId: string, unitId?: string) => void
}

/** Where codes become the categories of the coding frame, each with its rules. */
export function ContentBuilder(props: ContentBuilderProps) {
  const { road, selected, select, row, toRevise, onRevising, onReview } = props
  const { projectId, act, edit } = road
  const categories = useDraft(road.controller, (draft) => draft.categories)
  // Depends on the two functions and not on the road, so a new road object carrying the same
  // functions leaves the changes as they were.
  const changes = useMemo(() => categoryChanges({ act, edit }), [act, edit])
  return (
    <CategoryBuilder
      {...{ projectId, categories, selected, select, changes }}
      summary={({ definition }) => definition.trim() || 'No definition yet'}
      nestingHint="Nesting arranges your thinking. A category keeps its own codes, units and quotations."
      revisionHint="The category you revise is archived with its writing and quotations, the new one records where it came from, and the units it placed reopen for review."
    >
      {(category) => (
        <ContentCategory
          {...{ road, category, row, onReview, onRevising }}
          isToRevise={category.id === toRevise}
        />
      )}
    </CategoryBuilder>
  )
}
