/*
 * Lays out the page of cases and categories in view as a table, and handles clicks, focus and
 * arrow keys for all of its cells at the table itself. A click is traced from its button to a row
 * and column by position, then passed to the chart to open a cell or compare a case. useMatrixPage
 * supplies the filtered lists and the current page, useStates and useMaterial what the cells show.
 * Two layout effects place the scroller: one restores or resets the scroll position, the other
 * turns to a wanted cell.
 */
import {
  type CSSProperties,
  type KeyboardEvent,
  type RefObject,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react'
import { Link } from 'react-router'
import { inUse } from '../../../shared/coding/codeCategories'
import { chartedState } from '../../../shared/framework/chartedCells'
import type { FrameworkCaseRow } from '../../../shared/framework/frameworkCases'
import type { CellPlace, FrameworkState } from '../../../shared/framework/frameworkState'
import text from '../../frame/controls/text.module.css'
import { useKeptEqual } from '../../frame/useKeptEqual'
import { PAGE_SIZE, Paging } from '../../studio/Paging'
import { useDraft } from '../../studio/useWorkspace'
import { useAnnotations } from '../../study/useStored'
import type { FrameworkHost } from '../FrameworkHost'
import { ChartHead } from './ChartHead'
import styles from './ChartMatrix.module.css'
import { ChartRow } from './ChartRow'
import { useMaterial } from './useMaterial'
import { COLUMN_WIDTH, type Matrix } from './useMatrix'
import { COLUMNS, useMatrixPage } from './useMatrixPage'

interface ChartMatrixProps {
  host: FrameworkHost
  cases: readonly FrameworkCaseRow[]
  matrix: Matrix
  open: CellPlace | undefined
  onOpenCase: (caseId: string) => void
}

/** Every case in a row, every category in a column. */
export function ChartMatrix(props: ChartMatrixProps) {
  const { host, cases, matrix, open } = props
  const { project, road, chart } = host
  const draft = useDraft(road.controller, (state) => state)
  const { cells, categories } = draft
  const annotations = useAnnotations(project.id).value
  // Memoized so that the list keeps its identity until the categories change; inside the hooks
  // that take it, a new array at each render would look like a change.
  const current = useMemo(() => inUse(categories), [categories])
  const page = useMatrixPage({ project, cases, categories: current, matrix })
  const { found, shown, rowPage, columnPage, rows, columns } = page
  const states = useStates(draft, rows, columns)
  const isHeat = matrix.look === 'heat'
  // Annotations are handed over in the heat view only, as the summary view shows no counts.
  const material = useMaterial(cases, current, isHeat ? annotations : undefined)
  const [focused, setFocused] = useState<CellPlace>()
  // The cell focused last comes before the open one, so opening a cell from elsewhere does not
  // move the Tab stop of someone already in the matrix.
  const stop = stopAt(focused ?? open, rows, columns)
  const scroller = useScrollPlace(matrix, `${rowPage} ${columnPage}`)

  useWantedPlace(props, page, scroller)

  /** Of the rows, each of which has its cells in the order of the columns. */
  function cellOf(target: Element): CellPlace | undefined {
    // Row 0 of the table is the header and cell 0 of a line is the case's name, hence the two
    // subtractions. A cell with rowIndex 2 and cellIndex 1 is therefore rows[1] in columns[0].
    // Outside a td both indexes become -1, which finds nothing.
    const cell = target.closest('td')
    const row = rows[(cell?.closest('tr')?.rowIndex ?? 0) - 1]
    const column = columns[(cell?.cellIndex ?? 0) - 1]
    return row && column && { caseId: row.id, categoryId: column.id }
  }
  // Answers for all buttons in the body, which is why ChartRow needs no handlers. In a cell the
  // button opens it; beside the case's name, the one marked with data-opens-case opens the case
  // and the other compares it.
  function press(target: Element) {
    const button = target.closest('button')
    // Clicks in the header bubble up to here too. Their rowIndex is 0, so the lookup at -1 finds
    // no row and press returns, leaving them to the handlers of ChartHead.
    const row = rows[(button?.closest('tr')?.rowIndex ?? 0) - 1]
    if (!button || !row) return
    const place = cellOf(button)
    if (place) chart.openCell(place)
    else if (button.dataset.opensCase) props.onOpenCase(row.id)
    else chart.compare({ caseId: row.id })
  }

  const widthOf = (id: string) => matrix.widths[id] ?? COLUMN_WIDTH
  // Becomes the --columns property of the table. Two columns of 200 and 320 give "200px 320px";
  // the column of case names is not part of it.
  const template = columns.map(({ id }) => `${widthOf(id)}px`).join(' ')
  return (
    <>
      <section
        ref={scroller}
        aria-label="Chart"
        // biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls.
        tabIndex={0}
        className={styles.scroller}
        onScroll={({ currentTarget: { scrollTop: top, scrollLeft: left } }) => {
          matrix.scrolled.current = { top, left }
        }}
      >
        <table
          className={styles.matrix}
          data-look={matrix.look}
          style={{ '--columns': template } as CSSProperties}
          onClick={({ target }) => press(target as Element)}
          onFocus={({ target }) => {
            // Focus events bubble in React, so a single handler sees them all. Focus on a case's
            // own buttons or in the header yields no place and leaves the last cell remembered.
            const place = cellOf(target)
            if (place) setFocused(place)
          }}
          onKeyDown={(event) => pressArrow(event, columns.length)}
        >
          <caption className={text.forSpeech}>
            Researcher-written summaries by case and framework category
          </caption>
          <ChartHead
            {...{ columns, matrix }}
            onCompare={(id) => chart.compare({ categoryId: id })}
          />
          <tbody>
            {rows.map((row) => (
              <ChartRow
                key={row.id}
                {...{ row, columns }}
                cells={cells[row.id]}
                states={states[row.id]}
                material={isHeat ? material[row.id] : undefined}
                open={row.id === open?.caseId ? open.categoryId : undefined}
                stop={row.id === stop?.caseId ? stop.categoryId : undefined}
              />
            ))}
          </tbody>
        </table>
        {rows.length === 0 && <NoRows projectId={project.id} hasCases={cases.length > 0} />}
      </section>
      <div className={styles.pages}>
        <Paging turns="cases" page={rowPage} total={found.length} set={matrix.setRowPage} />
        <Paging
          turns="categories"
          page={columnPage}
          total={shown.length}
          size={COLUMNS}
          set={matrix.setColumnPage}
        />
      </div>
    </>
  )
}

/** How far each cell in view has come: by case, then by category. */
function useStates(
  draft: FrameworkState,
  rows: readonly FrameworkCaseRow[],
  columns: readonly { id: string }[],
) {
  // The columns promise no more than an id here, while chartedState needs the whole category, so
  // the categories are picked from the draft again.
  const shown = draft.categories.filter(({ id }) => columns.some((column) => column.id === id))
  const statesOf = (row: FrameworkCaseRow) =>
    shown.map((category) => [category.id, chartedState(draft, row, category)])
  // These nested objects are built anew at each render, and ChartRow is memoized on the identity
  // of its props. Without useKeptEqual each row would get a new states object even when nothing in
  // it had changed.
  return useKeptEqual(
    Object.fromEntries(rows.map((row) => [row.id, Object.fromEntries(statesOf(row))])),
  )
}

const NoRows = ({ projectId, hasCases }: { projectId: string; hasCases: boolean }) => (
  <p className={styles.none}>
    {hasCases ? (
      'No interviews match this search.'
    ) : (
      <Link to={`/projects/${projectId}/transcripts`}>Add an interview to begin charting.</Link>
    )}
  </p>
)

/** The cell where Tab stops: the one used last, or the first. */
function stopAt(
  last: CellPlace | undefined,
  rows: readonly { id: string }[],
  columns: readonly { id: string }[],
): CellPlace | undefined {
  const [row, column] = [rows[0], columns[0]]
  // A cell that has been filtered out, paged away or deleted fails this test, as does an undefined
  // one. Tab then stops at the first cell, so the matrix stays reachable by keyboard.
  const isThere =
    rows.some(({ id }) => id === last?.caseId) && columns.some(({ id }) => id === last?.categoryId)
  if (isThere) return last
  return row && column && { caseId: row.id, categoryId: column.id }
}

/** Arrows lead from cell to cell as one reads, over the ends of rows. */
function pressArrow(event: KeyboardEvent<HTMLTableElement>, columns: number): void {
  // A step counts cells in reading order. With 5 columns, ArrowDown from index 7 leads to 12 and
  // ArrowUp to 2, while ArrowRight from 4 leads to 5, the first cell of the next row. Other keys
  // give undefined and keep their usual effect.
  const step = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -columns, ArrowDown: columns }[event.key]
  if (!step || !(event.target as Element).closest('td')) return
  event.preventDefault()
  const cells = [...event.currentTarget.querySelectorAll<HTMLElement>('td > button')]
  // Past the last cell or before the first, the index finds no element and focus stays where it
  // is.
  cells[cells.indexOf(event.target as HTMLElement) + step]?.focus()
}

/** The matrix stands where it was scrolled to, also after another matrix. Another page begins at its first row. */
function useScrollPlace({ scrolled }: Matrix, page: string) {
  const scroller = useRef<HTMLElement>(null)
  // Starts as the current page, so on mounting the two are equal and the remembered position is
  // restored. Only a page turned later resets it to the top left.
  const shown = useRef(page)
  useLayoutEffect(() => {
    if (shown.current !== page) scrolled.current = { top: 0, left: 0 }
    shown.current = page
    // Asks for an instant jump so that no smooth scrolling set in the styles can animate it.
    scroller.current?.scrollTo({ ...scrolled.current, behavior: 'instant' })
  }, [scrolled, page])
  return scroller
}

/** Turns to the cell or the column that is looked for, and brings it into view. */
function useWantedPlace(
  { host: { chart }, matrix }: Pick<ChartMatrixProps, 'host' | 'matrix'>,
  { found, shown }: ReturnType<typeof useMatrixPage>,
  scroller: RefObject<HTMLElement | null>,
): void {
  // Runs after each render, having no list of dependencies. Lifting a filter takes a render before
  // found and shown include what is wanted, so the request stays in place and this picks it up
  // again, first for the categories and then for the search.
  useLayoutEffect(() => {
    const { wanted } = chart
    if (!wanted) return
    const row = found.findIndex(({ id }) => id === wanted.caseId)
    const column = shown.findIndex(({ id }) => id === wanted.categoryId)
    // It may be among those that were not to be seen.
    if (column < 0 && matrix.parentId) return matrix.showWithin('')
    if (wanted.caseId && row < 0 && matrix.search) return matrix.find('')
    // Dropped before the missing column is dealt with, so that a category that no longer exists
    // does not keep the request alive through later renders.
    chart.change({ wanted: undefined })
    if (column < 0) return
    // Pages count from zero. If COLUMNS were 5, a category at index 7 would be on page 1, and
    // below it would be child 7 % 5 + 1 = 3 of its line, after the case's name.
    matrix.setColumnPage(Math.floor(column / COLUMNS))
    if (row >= 0) matrix.setRowPage(Math.floor(row / PAGE_SIZE))
    // A page that is turned begins at its first cell, and the cell that is opened makes the matrix narrower.
    requestAnimationFrame(() => {
      const lines = scroller.current?.querySelectorAll('tr')
      const line = lines?.[row < 0 ? 0 : (row % PAGE_SIZE) + 1]
      const place = line?.children[(column % COLUMNS) + 1]
      place?.scrollIntoView({ block: 'nearest', inline: 'nearest' })
    })
  })
}
