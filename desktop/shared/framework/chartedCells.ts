import type { FrameworkCaseRow } from './frameworkCases'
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
  const earlier = (category.priorCategoryIds ?? []).flatMap(
    (priorId) => categories.find(({ id }) => id === priorId) ?? [],
  )
  const interviews = grouped && !annotationIds ? transcriptIds : []
  const further: ChartedCell[] = [
    ...earlier.map(
      (prior): ChartedCell => ({
        level: 'earlier',
        caseId: id,
        category: prior,
        transcriptIds,
        cell: cells[id]?.[prior.id],
      }),
    ),
    ...interviews.map(
      (interview): ChartedCell => ({
        level: 'interview',
        caseId: interview,
        category,
        transcriptIds: [interview],
        cell: cells[interview]?.[category.id],
      }),
    ),
  ]
  const own: ChartedCell = {
    level: 'case',
    caseId: id,
    category,
    transcriptIds,
    cell: cells[id]?.[category.id],
  }
  return [own, ...further.filter(({ cell }) => cell)]
}
