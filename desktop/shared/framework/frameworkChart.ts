import { EMPTY_FRAMEWORK, type FrameworkCell, type FrameworkState } from './frameworkState'

type Chart = FrameworkState['cells']

/** What stands in the chart until something is written there. */
export const EMPTY_CELL: FrameworkCell = EMPTY_FRAMEWORK['cells.*.*']

export const cellAt = (cells: Chart, caseId: string, categoryId: string): FrameworkCell =>
  cells[caseId]?.[categoryId] ?? EMPTY_CELL

/**
 * Words and links that change take the review of a cell with them. A cell in which nothing is left goes, and so does
 * a row without cells: nobody could see why its interview can't be deleted.
 */
export function changeCell(
  state: FrameworkState,
  caseId: string,
  categoryId: string,
  change: (cell: FrameworkCell) => Partial<FrameworkCell>,
): FrameworkState {
  const before = cellAt(state.cells, caseId, categoryId)
  const patch = change(before)
  const isReworded = 'summary' in patch || 'evidenceIds' in patch
  const cell = { ...before, ...patch, ...(isReworded && { reviewed: false }) }
  const row = { ...state.cells[caseId], [categoryId]: cell }
  if (isEmpty(cell)) delete row[categoryId]
  const cells = { ...state.cells, [caseId]: row }
  if (Object.keys(row).length === 0) delete cells[caseId]
  return { ...state, cells }
}

const isEmpty = ({ summary, evidenceIds, notes, reviewed }: FrameworkCell) =>
  !summary && evidenceIds.length === 0 && !notes && !reviewed
