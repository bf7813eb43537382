import type { AnalyticCategory, AnalyticState } from './analyticState'

interface ContentFrameRow {
  category: AnalyticCategory
  /** 0 at the top. */
  depth: number
}

const DEEPEST = 20

/** The coding frame as a tree; a category whose parent is archived or gone stands at the top. */
export function contentFrameRows(state: Pick<AnalyticState, 'categories'>): ContentFrameRow[] {
  const active = state.categories.filter((category) => !category.archived)
  const ids = new Set(active.map(({ id }) => id))
  const parentOf = ({ parentId }: AnalyticCategory) =>
    parentId && ids.has(parentId) ? parentId : undefined
  const rowsUnder = (parent: string | undefined, depth: number): ContentFrameRow[] =>
    active
      .filter((category) => parentOf(category) === parent)
      .flatMap((category) => [
        { category, depth },
        ...(depth < DEEPEST ? rowsUnder(category.id, depth + 1) : []),
      ])
  return rowsUnder(undefined, 0)
}
