/*
 * Draws the working card of one category: its name, rules, linked codes, memo, assigned units and
 * the quotations chosen for writing. Changes go through one local edit helper into the draft, and
 * the new category comes back as a prop. Being assigned and being chosen are kept apart, so chosen
 * passages that are not assigned get a fold of their own. When the card is asked to be revised, it
 * focuses the inclusion field and then reports back.
 */
import { Fragment, useEffect, useRef } from 'react'
import type { AnalyticCategory, AnalyticState } from '../../../shared/analytic/analyticState'
import { assignedUnits } from '../../../shared/analytic/contentUnits'
import { LinkedCodes } from '../../coding/categories/LinkedCodes'
import type { DrawPassage } from '../../coding/usePassages'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import { LazyFold } from '../../frame/controls/LazyFold'
import { Field } from '../../studio/Field'
import { type StudioRoad, useDraft } from '../../studio/useWorkspace'
import { AssignedUnits } from './AssignedUnits'
import { CategoryFields } from './CategoryFields'
import { editCategory } from './categoryChanges'
import { ReviewsAtStake } from './ReviewsAtStake'

interface ContentCategoryProps {
  road: StudioRoad<AnalyticState>
  category: AnalyticCategory
  row: DrawPassage
  /** Its rules are to be written next. */
  isToRevise: boolean
  onRevising: () => void
  onReview: (categoryId: string, unitId?: string) => void
}

/** What belongs in a category, and what was found to. */
export function ContentCategory(props: ContentCategoryProps) {
  const { road, category, row, isToRevise, onRevising, onReview } = props
  const { projectId } = road
  const { id, name, memo, evidenceIds } = category
  const inclusion = useRef<HTMLTextAreaElement>(null)
  // Callers pass a function of the category, so lists such as codeIds and evidenceIds are changed
  // from their value at the time of the edit. The type is taken from editCategory, so the two stay
  // in step.
  const edit = (change: Parameters<typeof editCategory>[2]) => editCategory(road, id, change)
  // Removes only the link for writing; the decision that assigns the unit lives in the draft's
  // units and is not touched.
  const drop = (unitId: string) =>
    edit(({ evidenceIds }) => ({ evidenceIds: evidenceIds.filter((other) => other !== unitId) }))

  useEffect(() => {
    if (!isToRevise) return
    // The card that has just opened is brought into view first.
    const frame = requestAnimationFrame(() => {
      inclusion.current?.focus()
      // Must follow the focus. If it makes the owner clear the request, isToRevise turns false and
      // the cleanup below cancels a waiting frame, so an earlier call could lose the focus.
      onRevising()
    })
    // If the card goes away before the frame runs, neither the focus nor the report happens.
    return () => cancelAnimationFrame(frame)
  }, [isToRevise, onRevising])

  // Worked out on every render, so a passage moves out of the fold as soon as it is assigned here,
  // and back when it is unassigned but still chosen.
  const others = useOtherQuotations(road, category)
  return (
    <>
      <Field
        label="Category name"
        rows={1}
        value={name}
        change={(name) => edit(() => ({ name }))}
      />
      <CategoryFields
        category={category}
        patch={(patch) => edit(() => patch)}
        inclusion={inclusion}
      />
      <ReviewsAtStake road={road} categoryId={id} />
      <LinkedCodes
        {...{ projectId, category }}
        none="Add codes from the left. Their passages stay where they were coded, and assigning units remains a separate decision."
        onUnlink={(codeId) =>
          edit(({ codeIds }) => ({ codeIds: codeIds.filter((other) => other !== codeId) }))
        }
      />
      <Field label="Working memo" value={memo} change={(memo) => edit(() => ({ memo }))} />
      <AssignedUnits
        {...{ road, category, row, onReview }}
        onChoose={(unitId) =>
          evidenceIds.includes(unitId)
            ? drop(unitId)
            : edit(({ evidenceIds }) => ({ evidenceIds: [...evidenceIds, unitId] }))
        }
      />
      {others.length > 0 && (
        <LazyFold title="Other chosen quotations">
          {() => (
            <>
              <p className={fields.hint}>
                Kept for writing. These passages have not been assigned as units of this category.
              </p>
              {others.map((unitId) => (
                <Fragment key={unitId}>
                  {row(
                    unitId,
                    <button type="button" className={buttons.quiet} onClick={() => drop(unitId)}>
                      Remove writing link
                    </button>,
                  )}
                </Fragment>
              ))}
            </>
          )}
        </LazyFold>
      )}
    </>
  )
}

/** Chosen for writing, though nobody decided that they belong here. */
function useOtherQuotations(
  { controller }: StudioRoad<AnalyticState>,
  { id, evidenceIds }: AnalyticCategory,
): string[] {
  const units = useDraft(controller, (draft) => draft.units)
  const assigned = new Set(assignedUnits({ units }, id))
  // With evidenceIds ['a', 'b'] and units 'b' and 'c' assigned, only 'a' remains. The order in
  // which they were chosen is kept.
  return evidenceIds.filter((unitId) => !assigned.has(unitId))
}
