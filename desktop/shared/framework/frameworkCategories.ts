import { archiveForSuccessor } from '../studio/archiveForSuccessor'
import type { FrameworkCategory, FrameworkState } from './frameworkState'

/** Whether nesting a category under this parent would lead back to itself. */
export function frameworkParentLoops(
  categories: readonly Pick<FrameworkCategory, 'id' | 'parentId'>[],
  childId: string,
  parentId: string,
): boolean {
  const parents = new Map(categories.map((category) => [category.id, category.parentId]))
  const passed = new Set([childId])
  for (let id: string | undefined = parentId; id; id = parents.get(id)) {
    if (passed.has(id)) return true
    passed.add(id)
  }
  return false
}

/** Earlier charting stays with the archived categories, in their own columns. */
export const reviseFrameworkCategory = (
  state: FrameworkState,
  priorCategoryIds: string[],
  category: FrameworkCategory,
): FrameworkState => ({
  ...state,
  categories: archiveForSuccessor(state.categories, priorCategoryIds, {
    ...category,
    priorCategoryIds,
  }),
})
