import { useMemo, useState } from 'react'
import { useSearchParams } from 'react-router'
import type { CellPlace } from '../../shared/framework/frameworkState'
import { comparingDrafts, comparingKey } from './comparisons/comparingDrafts'

type Wanted = Pick<CellPlace, 'categoryId'> & Partial<CellPlace>

/** Where one is in the chart, for as long as the studio is open. It can name what an undo has taken away. */
interface ChartPlace {
  view: 'matrix' | 'comparison'
  /** The cell being written. */
  cell?: CellPlace
  /** The case in hand; empty for the first. */
  caseId: string
  /** The case in hand is read across the whole framework. */
  isCaseOpen: boolean
  /** What is compared: the cases in one category, or the categories of one case. */
  direction: 'category' | 'case'
  /** Id of the saved comparison that is shown; empty for a new one. */
  savedId: string
  /** What the matrix still has to bring into view: a cell, or the column of a category. */
  wanted?: Wanted
}

const START: ChartPlace = {
  view: 'matrix',
  caseId: '',
  isCaseOpen: false,
  direction: 'category',
  savedId: '',
}

/** At the cell or the saved comparison that the address names, where a difference was begun, or else at the matrix. */
function begin(projectId: string, address: URLSearchParams): ChartPlace {
  const [caseId, categoryId] = [address.get('case'), address.get('category')]
  const cell = caseId && categoryId && { caseId, categoryId }
  if (cell) return { ...START, caseId, cell, wanted: cell }
  const savedId = address.get('comparison')
  if (savedId) return { ...START, view: 'comparison', savedId }
  const begun = comparingDrafts.get(comparingKey(projectId))
  return begun ? { ...START, view: 'comparison', savedId: begun.savedId } : START
}

/** The chart as other stages lead to it too. `select` takes a category in hand. */
export function useChartPlace(projectId: string, select: (categoryId: string) => void) {
  const [address] = useSearchParams()
  const [place, setPlace] = useState(() => begin(projectId, address))
  const ways = useMemo(() => {
    const change = (patch: Partial<ChartPlace>) => setPlace((now) => ({ ...now, ...patch }))
    return {
      change,
      openCell(cell: CellPlace) {
        select(cell.categoryId)
        change({ view: 'matrix', isCaseOpen: false, caseId: cell.caseId, cell, wanted: cell })
      },
      /** The matrix, with the column of a category in view. */
      showColumn(categoryId: string) {
        select(categoryId)
        change({ view: 'matrix', wanted: { categoryId } })
      },
      /** Begins a new comparison: of the cases in a category, or of the categories of a case. */
      compare({ caseId, categoryId }: Partial<CellPlace>) {
        if (categoryId) select(categoryId)
        const direction = caseId ? 'case' : 'category'
        change({ view: 'comparison', direction, savedId: '', ...(caseId && { caseId }) })
      },
    }
  }, [select])
  return { ...place, ...ways }
}

export type Chart = ReturnType<typeof useChartPlace>
