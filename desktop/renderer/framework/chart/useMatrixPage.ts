/*
 * Narrows cases by the search and categories by the chosen parent, then cuts both down to the page
 * in hand. The search, parent and page numbers come from the matrix state, which is only read
 * here; the page numbers given back are the bounded ones and should be used for display.
 */
import { useMemo } from 'react'
import type { FrameworkCaseRow } from '../../../shared/framework/frameworkCases'
import type { FrameworkCategory } from '../../../shared/framework/frameworkState'
import { finder } from '../../../shared/plain/finder'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import { useKeptEqual } from '../../frame/useKeptEqual'
import { boundPage, PAGE_SIZE } from '../../studio/Paging'
import type { Matrix } from './useMatrix'

/** Categories on a page. */
export const COLUMNS = 10

interface WholeMatrix {
  project: ProjectDetail
  cases: readonly FrameworkCaseRow[]
  /** Those in use. */
  categories: readonly FrameworkCategory[]
  matrix: Matrix
}

/** The cases that are looked for, the categories that are to be seen, and what of both is on the page in hand. */
export function useMatrixPage({ project, cases, categories, matrix }: WholeMatrix) {
  const titles = useMemo(
    () => new Map(project.transcripts.map(({ id, title }) => [id, title ?? ''])),
    [project.transcripts],
  )
  const isFound = finder(matrix.search)
  // A case is found by its own name or by the title of any of its transcripts.
  const found = cases.filter(({ name, transcriptIds }) =>
    isFound(name, ...transcriptIds.map((id) => titles.get(id))),
  )
  // Undefined when the chosen category is not among those in use, and then all columns are shown.
  const within = categories.find(({ id }) => id === matrix.parentId)?.id
  // Keeps the chosen category and its direct children, not their children.
  const shown = within
    ? categories.filter(({ id, parentId }) => [id, parentId].includes(within))
    : categories
  // Bounded after filtering, since the remembered page may lie past the end of a shorter list.
  const rowPage = boundPage(matrix.rowPage, found.length)
  const columnPage = boundPage(matrix.columnPage, shown.length, COLUMNS)
  const rows = found.slice(rowPage * PAGE_SIZE, (rowPage + 1) * PAGE_SIZE)
  // Reduced to id and name, so other edits to a category leave the columns equal. With 23
  // categories, page 2 takes positions 20 to 29 and gets the last three.
  const columns = useKeptEqual(
    shown
      .slice(columnPage * COLUMNS, (columnPage + 1) * COLUMNS)
      .map(({ id, name }) => ({ id, name })),
  )
  return { found, shown, rowPage, columnPage, rows, columns }
}
