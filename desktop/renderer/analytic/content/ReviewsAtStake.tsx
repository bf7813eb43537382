/*
 * Warns how many reviewed units a change would reopen, and how many such a change has already
 * reopened, by counting flags on the units in the draft.
 */
import type { AnalyticState } from '../../../shared/analytic/analyticState'
import { countOf } from '../../../shared/plain/countOf'
import fields from '../../frame/controls/fields.module.css'
import { type StudioRoad, useDraft } from '../../studio/useWorkspace'

interface ReviewsAtStakeProps {
  road: StudioRoad<AnalyticState>
  /** Of whose units; else of all. */
  categoryId?: string
}

/** How many reviews rest on the words beside it, or have fallen with them. */
export function ReviewsAtStake({ road, categoryId }: ReviewsAtStakeProps) {
  const units = useDraft(road.controller, (draft) => draft.units)
  // Without a categoryId each unit passes. A unit in two categories is counted beside both of
  // them.
  const here = Object.values(units).filter(
    ({ categoryIds }) => !categoryId || categoryIds.includes(categoryId),
  )
  const reviewed = here.filter((unit) => unit.reviewed).length
  const fallen = here.filter((unit) => unit.fallen).length
  // A count of 0 yields false, which the filter removes: 2 reviewed and 0 fallen leave one
  // sentence, and with none left the paragraph is hidden.
  const sentences = [
    reviewed > 0 && `Changing what is written here reopens ${countOf(reviewed, 'reviewed unit')}.`,
    fallen > 0 &&
      `A change has reopened ${countOf(fallen, 'reviewed unit')}. Taking it back restores their review.`,
  ].filter(Boolean)
  return (
    <p role="status" className={fields.hint} hidden={sentences.length === 0}>
      {sentences.join(' ')}
    </p>
  )
}
