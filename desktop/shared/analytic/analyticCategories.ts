import { archiveForSuccessor } from '../studio/archiveForSuccessor'
import { type AnalyticCategory, type AnalyticState, EMPTY_ANALYTIC } from './analyticState'

export const newAnalyticCategory = (id: string, name: string): AnalyticCategory => ({
  id,
  ...EMPTY_ANALYTIC['categories.*'],
  name,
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
