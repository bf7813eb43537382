import { useRef, useState } from 'react'
import { readRecord } from '../../frame/pageStorage'
import { useKept } from '../../frame/useKept'

export const MATRIX_VIEWS = { summaries: 'Summaries', heat: 'Heat' }
type MatrixLook = keyof typeof MATRIX_VIEWS

/** Pixels of a column that nobody has drawn wider or narrower. */
export const COLUMN_WIDTH = 240

/** What the matrix shows of the chart, which stands for as long as the studio is open. */
export function useMatrix(projectId: string) {
  const widthsKey = `kw-framework-widths-${projectId}`
  const [look, setLook] = useKept<MatrixLook>(`kw-framework-heat-${projectId}`, (kept) =>
    kept === 'heat' ? 'heat' : 'summaries',
  )
  const [widths, setWidths] = useKept(widthsKey, () => readWidths(widthsKey), JSON.stringify)
  const [search, setSearch] = useState('')
  /** Of the category whose columns are shown, with those directly within it; empty for all. */
  const [parentId, setParentId] = useState('')
  const [rowPage, setRowPage] = useState(0)
  const [columnPage, setColumnPage] = useState(0)
  const scrolled = useRef({ top: 0, left: 0 })
  return {
    look,
    setLook,
    widths,
    setWidth: (categoryId: string, width: number) =>
      setWidths({ ...widths, [categoryId]: Math.round(width) }),
    search,
    find(words: string) {
      setSearch(words)
      setRowPage(0)
    },
    parentId,
    showWithin(categoryId: string) {
      setParentId(categoryId)
      setColumnPage(0)
    },
    rowPage,
    setRowPage,
    columnPage,
    setColumnPage,
    scrolled,
  }
}

export type Matrix = ReturnType<typeof useMatrix>

const readWidths = (key: string): Record<string, number> =>
  Object.fromEntries(
    Object.entries(readRecord(key)).flatMap(([id, width]) =>
      typeof width === 'number' && width > 0 ? [[id, width]] : [],
    ),
  )
