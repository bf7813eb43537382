import { archiveForSuccessor } from '../studio/archiveForSuccessor'
import type { AnalyticCategory, AnalyticState } from './analyticState'

export const newAnalyticCategory = (id: string, name: string): AnalyticCategory => ({
  id,
  name,
  definition: '',
  inclusion: '',
  exclusion: '',
  properties: '',
  dimensions: '',
  memo: '',
  writing: '',
  codeIds: [],
  evidenceIds: [],
})

export const reviseAnalyticCategory = (
  state: AnalyticState,
  priorCategoryIds: string[],
  category: AnalyticCategory,
): AnalyticState => ({
  ...state,
  categories: archiveForSuccessor(state.categories, priorCategoryIds, {
    ...category,
    priorCategoryIds,
  }),
})

/** Changes nothing once the category is gone. */
export const changeAnalyticCategory = (
  state: AnalyticState,
  categoryId: string,
  change: (category: AnalyticCategory) => Partial<AnalyticCategory>,
): AnalyticState =>
  state.categories.some(({ id }) => id === categoryId)
    ? {
        ...state,
        categories: state.categories.map((category) =>
          category.id === categoryId ? { ...category, ...change(category) } : category,
        ),
      }
    : state
