/*
 * Builds the category actions of a method from its noun and its own change and revise functions.
 * Creating, linking, archiving and revising go through the road's act, while nesting and edits of
 * words go through edit. Either way the caller passes a function from state to state, so the
 * update works on the state it is given and not on a copy held here.
 */
import {
  type changeAnalyticCategory,
  newAnalyticCategory,
  type reviseAnalyticCategory,
} from '../../shared/analytic/analyticCategories'
import type { AnalyticCategory, AnalyticState } from '../../shared/analytic/analyticState'
import { joinIds } from '../../shared/coding/codeCategories'
import type { CategoryChanges } from '../coding/categories/CategoryHost'
import type { StudioRoad } from '../studio/useWorkspace'

type Road = Pick<StudioRoad<AnalyticState>, 'act' | 'edit'>

interface Method {
  /** What its undo steps call a category. */
  noun: string
  change: typeof changeAnalyticCategory
  revise: typeof reviseAnalyticCategory
}

/** How a method changes its categories. */
export function changesOfCategories({ noun, change, revise }: Method) {
  /** Stored like typing, as are all changes of a category's words. */
  const editCategory = (
    { edit }: Pick<Road, 'edit'>,
    categoryId: string,
    patch: (category: AnalyticCategory) => Partial<AnalyticCategory>,
    label = `Edit ${noun}`,
  ): void => edit((state) => change(state, categoryId, patch), { label })

  const categoryChanges = ({ act, edit }: Road): CategoryChanges => ({
    create: ({ id, name, ...fields }) =>
      act(`Create ${noun}`, (state) => ({
        ...state,
        categories: [...state.categories, { ...newAnalyticCategory(id, name), ...fields }],
      })),
    // Joins the added codes to those the category has when the update runs, not to a list read
    // earlier by the view.
    link: (categoryId, added) =>
      act('Link codes to category', (state) =>
        change(state, categoryId, ({ codeIds }) => ({ codeIds: joinIds(codeIds, added) })),
      ),
    // With the noun 'category', true gives the step 'Archive category' and false gives 'Restore
    // category'.
    archive: (categoryId, archived) =>
      act(`${archived ? 'Archive' : 'Restore'} ${noun}`, (state) =>
        change(state, categoryId, () => ({ archived })),
      ),
    // The new category starts from newAnalyticCategory with just the name and codes given here;
    // what becomes of the replaced ones is left to revise.
    revise: (replaced, { id, name, codeIds }) =>
      act(replaced.length > 1 ? 'Revise two categories into one' : 'Revise category', (state) =>
        revise(state, replaced, { ...newAnalyticCategory(id, name), codeIds }),
      ),
    nest: (categoryId, parentId) => editCategory({ edit }, categoryId, () => ({ parentId })),
  })
  return { editCategory, categoryChanges }
}
