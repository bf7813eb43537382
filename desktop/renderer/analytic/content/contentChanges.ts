/*
 * Turns what is done to content categories into labelled changes of the analytic state. Each
 * change is a function from the current state to the next, handed to act or edit, so nothing here
 * holds state of its own.
 */
import { newAnalyticCategory } from '../../../shared/analytic/analyticCategories'
import type { AnalyticCategory, AnalyticState } from '../../../shared/analytic/analyticState'
import { changeContentCategory, reviseContentCategory } from '../../../shared/analytic/contentUnits'
import { joinIds } from '../../../shared/coding/codeCategories'
import type { CategoryChanges } from '../../coding/categories/CategoryHost'
import type { StudioRoad } from '../../studio/useWorkspace'

type Road = Pick<StudioRoad<AnalyticState>, 'act' | 'edit'>

/** Stored like typing. What says which units belong in the category reopens those that are in it. */
export const editCategory = (
  { edit }: Pick<Road, 'edit'>,
  categoryId: string,
  change: (category: AnalyticCategory) => Partial<AnalyticCategory>,
  label = 'Edit content category',
): void => edit((state) => changeContentCategory(state, categoryId, change), { label })

export const contentCategoryChanges = ({ act, edit }: Road): CategoryChanges => ({
  // The given fields are spread after the defaults of a new category, so they win over them.
  create: ({ id, name, ...fields }) =>
    act('Create content category', (state) => ({
      ...state,
      categories: [...state.categories, { ...newAnalyticCategory(id, name), ...fields }],
    })),
  // The codes are joined to those the category has when the change runs, not to those on the
  // screen when it was asked for.
  link: (categoryId, added) =>
    act('Link codes to category', (state) =>
      changeContentCategory(state, categoryId, ({ codeIds }) => ({
        codeIds: joinIds(codeIds, added),
      })),
    ),
  archive: (categoryId, archived) =>
    act(archived ? 'Archive content category' : 'Restore content category', (state) =>
      changeContentCategory(state, categoryId, () => ({ archived })),
    ),
  // The replacing category starts from the defaults and takes over only the id, name and codes
  // given here. Two replaced ids give the label of a merge, one id the plain one.
  revise: (replaced, { id, name, codeIds }) =>
    act(replaced.length > 1 ? 'Revise two categories into one' : 'Revise category', (state) =>
      reviseContentCategory(state, replaced, { ...newAnalyticCategory(id, name), codeIds }),
    ),
  // Goes through edit, not act, and so carries the default label of editCategory.
  nest: (categoryId, parentId) => editCategory({ edit }, categoryId, () => ({ parentId })),
})
