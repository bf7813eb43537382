import { byId } from '../plain/byId'
import { type FrameworkCaseRow, frameworkCellState } from './frameworkCases'
import type { FrameworkCategory, FrameworkCell, FrameworkState } from './frameworkState'

export interface ChartedCell {
  /** The case's own cell, one that stands under an earlier category, or that of a single interview. */
  level: 'case' | 'earlier' | 'interview'
  /** Where in the chart it stands. */
  caseId: string
  category: FrameworkCategory
  /** From which its quotations come. */
  transcriptIds: readonly string[]
  cell?: FrameworkCell
}

/** All that is charted for a case under a category. Its own cell comes first, whether or not there is one. */
export function chartedCells(
  { categories, cells }: Pick<FrameworkState, 'categories' | 'cells'>,
  { id, transcriptIds, grouped, annotationIds }: FrameworkCaseRow,
  category: FrameworkCategory,
): ChartedCell[] {
  const at = (
    level: ChartedCell['level'],
    caseId: string,
    under: FrameworkCategory,
  ): ChartedCell => ({
    level,
    caseId,
    category: under,
    transcriptIds: caseId === id ? transcriptIds : [caseId],
    cell: cells[caseId]?.[under.id],
  })
  const earlier = earlierCategories(categories, category)
  const interviews = grouped && !annotationIds ? transcriptIds : []
  const further = [
    ...earlier.map((prior) => at('earlier', id, prior)),
    ...interviews.map((interview) => at('interview', interview, category)),
    ...interviews.flatMap((interview) => earlier.map((prior) => at('earlier', interview, prior))),
  ]
  return [at('case', id, category), ...further.filter(({ cell }) => cell)]
}

/** How far the cell of a case has come. What was charted before the case or its category was made isn't lost. */
export function chartedState(
  state: Pick<FrameworkState, 'categories' | 'cells'>,
  row: FrameworkCaseRow,
  category: FrameworkCategory,
): ReturnType<typeof frameworkCellState> | 'Earlier summary' {
  const own = frameworkCellState(state.cells[row.id]?.[category.id])
  if (own !== 'Not charted') return own
  const isKept = chartedCells(state, row, category).some(({ cell }) => cell?.summary.trim())
  return isKept ? 'Earlier summary' : own
}

/** Those that a category was revised from, and those that they were revised from in their turn. */
function earlierCategories(
  categories: readonly FrameworkCategory[],
  { id }: FrameworkCategory,
): FrameworkCategory[] {
  const known = byId(categories)
  const found = new Set([id])
  for (const one of found) {
    for (const prior of known.get(one)?.priorCategoryIds ?? []) found.add(prior)
  }
  return [...found].slice(1).flatMap((prior) => known.get(prior) ?? [])
}
