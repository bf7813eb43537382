import { useCallback, useState } from 'react'

/** A cell of the chart. */
export interface CellPlace {
  caseId: string
  categoryId: string
}

/** Where one is in the chart, for as long as the studio is open. It can name what an undo has taken away. */
export interface ChartPlace {
  view: 'matrix' | 'comparison'
  /** The cell being written. */
  cell?: CellPlace
  /** The case in hand; empty for the first. */
  caseId: string
  /** The case in hand is read across the whole framework. */
  isCaseOpen: boolean
  /** What is compared: the cases in one category, or the categories of one case. */
  direction: 'category' | 'case'
}

export function useChartPlace() {
  const [place, setPlace] = useState<ChartPlace>({
    view: 'matrix',
    caseId: '',
    isCaseOpen: false,
    direction: 'category',
  })
  const change = useCallback(
    (patch: Partial<ChartPlace>) => setPlace((now) => ({ ...now, ...patch })),
    [],
  )
  return { ...place, change }
}
