import {
  changeAnalyticCategory,
  newAnalyticCategory,
  reviseAnalyticCategory,
} from '../../../shared/analytic/analyticCategories'
import type { AnalyticCategory, AnalyticState } from '../../../shared/analytic/analyticState'
import { joinIds } from '../../../shared/coding/codeCategories'
import type { CategoryChanges } from '../../coding/categories/CategoryHost'
import type { StudioRoad } from '../../studio/useWorkspace'

type Road = Pick<StudioRoad<AnalyticState>, 'act' | 'edit'>

/** Stored like typing, as are all changes of a category's words. */
export const editCategory = (
  { edit }: Pick<Road, 'edit'>,
  categoryId: string,
  change: (category: AnalyticCategory) => Partial<AnalyticCategory>,
): void =>
  edit((state) => changeAnalyticCategory(state, categoryId, change), { label: 'Edit category' })

export const categoryChanges = ({ act, edit }: Road): CategoryChanges => ({
  create: ({ id, name, ...fields }) =>
    act('Create category', (state) => ({
      ...state,
      categories: [...state.categories, { ...newAnalyticCategory(id, name), ...fields }],
    })),
  link: (categoryId, added) =>
    act('Link codes to category', (state) =>
      changeAnalyticCategory(state, categoryId, ({ codeIds }) => ({
        codeIds: joinIds(codeIds, added),
      })),
    ),
  archive: (categoryId, archived) =>
    act(archived ? 'Archive category' : 'Restore category', (state) =>
      changeAnalyticCategory(state, categoryId, () => ({ archived })),
    ),
  revise: (replaced, { id, name, codeIds }) =>
    act(replaced.length > 1 ? 'Revise two categories into one' : 'Revise category', (state) =>
      reviseAnalyticCategory(state, replaced, { ...newAnalyticCategory(id, name), codeIds }),
    ),
  nest: (categoryId, parentId) => editCategory({ edit }, categoryId, () => ({ parentId })),
})
