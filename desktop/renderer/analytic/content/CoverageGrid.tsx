/*
 * Draws a table with interviews as rows and content categories as columns, where a cell shows how
 * many units of that interview stand in that category. Units and extracts are counted into a map
 * by interview and category, laid out as an array of cells per row, and handed to memoised rows.
 * Clicks, arrow keys and focus are handled once on the table, which works out the cell from its
 * position in the DOM, so the order of the rendered rows and columns has to match that of the
 * arrays. A click passes the pair of ids to the parent, which owns the scope.
 */
import { type KeyboardEvent, memo, useMemo, useState } from 'react'
import type { AnalyticCategory, AnalyticState } from '../../../shared/analytic/analyticState'
import {
  type CoverageCell,
  contentCoverage,
  EMPTY_COVERAGE_CELL,
} from '../../../shared/analytic/contentCounts'
import type { Annotation } from '../../../shared/coding/annotations'
import { frameworkHeatStep } from '../../../shared/framework/frameworkCases'
import { countOf } from '../../../shared/plain/countOf'
import type { TranscriptMeta } from '../../../shared/study/projectRecords'
import text from '../../frame/controls/text.module.css'
import { useKeptEqual } from '../../frame/useKeptEqual'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { HeatSample } from '../../studio/HeatSample'
import heat from '../../studio/heat.module.css'
import { recordIn } from '../../study/recordIn'
import styles from './CoverageGrid.module.css'
import type { UnitScope } from './findUnits'

interface CoverageGridProps {
  state: Pick<AnalyticState, 'categories' | 'units'>
  extracts: readonly Annotation[]
  interviews: readonly Pick<TranscriptMeta, 'id' | 'title'>[]
  scope: UnitScope
  onScope: (scope: UnitScope) => void
}

/** How many units of each interview stand in each category, and which of them need another look. */
export const CoverageGrid = memo(function CoverageGrid(props: CoverageGridProps) {
  const { state, extracts, interviews, scope, onScope } = props
  const { units } = state
  // Archived categories get no column. Reduced to id and name, the list keeps the same content
  // when a definition or boundary is edited, though the filter and map build a new array on each
  // render.
  const categories = useKeptEqual(
    state.categories.filter(({ archived }) => !archived).map(({ id, name }) => ({ id, name })),
  )
  // Takes the units alone, so a change to the categories doesn't cause a recount.
  const coverage = useMemo(() => {
    const transcriptOf = (id: string) => {
      const source = recordIn(extracts, id)
      // An extract that is missing or has an empty quote gives no interview, so its unit can't be
      // put in a row.
      return source?.quote ? source.transcript_id : undefined
    }
    return contentCoverage({ units }, transcriptOf)
  }, [units, extracts])
  // Indexed as cells[row][column], in the order of interviews and categories. A pair the map
  // doesn't hold gets the shared empty cell, so no row is shorter than the headings.
  const cells = useKeptEqual(
    interviews.map(({ id }) =>
      categories.map((category) => coverage.get(id)?.get(category.id) ?? EMPTY_COVERAGE_CELL),
    ),
  )
  const [focused, setFocused] = useState({ row: 0, column: 0 })
  const { rows, end } = useRowsInReach(interviews, 8)

  // Runs for clicks anywhere in the table, so those on a heading or the caption are dropped first:
  // placeOf needs a td around its element. The row number is looked up in interviews, which works
  // as long as the rendered rows are its leading part.
  function choose(target: Element) {
    if (!target.closest('td')) return
    const { row, column } = placeOf(target)
    const [interview, category] = [interviews[row], categories[column]]
    if (interview && category) onScope({ transcriptId: interview.id, categoryId: category.id })
  }

  // The lists may have shrunk since the last focus: with column 5 remembered and 4 categories
  // left, the stop is column 3. Without this no button would have tabIndex 0 and Tab would pass
  // the grid by. An empty list gives -1 here, but then a message is returned instead of the table.
  const stop = {
    row: Math.min(focused.row, interviews.length - 1),
    column: Math.min(focused.column, categories.length - 1),
  }
  // The early returns stand below the hooks, as React needs the same hooks to run in the same
  // order on each render.
  if (categories.length === 0) {
    return <p className={text.quiet}>Develop a category to see where the review has reached.</p>
  }
  if (interviews.length === 0) {
    return <p className={text.quiet}>Add an interview to see where the review has reached.</p>
  }
  return (
    <>
      <p className={heat.legend}>
        Each cell holds the units assigned in that interview: <HeatSample step={0}>none</HeatSample>
        <HeatSample step={3}>more</HeatSample>
        <HeatSample attention>one needs another look</HeatSample>
        Click a cell to work on it.
      </p>
      <div className={styles.scroller}>
        <table
          className={styles.grid}
          onClick={({ target }) => choose(target as Element)}
          onKeyDown={pressArrow}
          onFocus={({ target }) => setFocused(placeOf(target))}
        >
          <caption className={text.forSpeech}>
            Interviews by category, counted by the units assigned
          </caption>
          <thead>
            <tr>
              <th scope="col">Interview</th>
              {categories.map(({ id, name }) => (
                <th key={id} scope="col" title={name}>
                  <span>{name}</span>
                </th>
              ))}
            </tr>
          </thead>
          <tbody>
            {rows.map(({ id, title }, row) => (
              <CoverageRow
                key={id}
                title={title || 'Interview'}
                categories={categories}
                cells={cells[row] ?? []}
                pressed={id === scope.transcriptId ? scope.categoryId : undefined}
                stop={row === stop.row ? stop.column : undefined}
              />
            ))}
          </tbody>
        </table>
        {end}
      </div>
    </>
  )
})

interface CoverageRowProps {
  title: string
  categories: readonly Pick<AnalyticCategory, 'id' | 'name'>[]
  cells: readonly CoverageCell[]
  /** The category whose units of this interview are being worked on. */
  pressed: string | undefined
  /** The cell at which Tab stops. */
  stop: number | undefined
}

/**
 * Gets pressed and stop as undefined where they belong to another row. Moving the focus from row 2
 * to row 5 thus changes these props in those two rows, and memo can skip the others while their
 * remaining props stay the same.
 */
const CoverageRow = memo(function CoverageRow(props: CoverageRowProps) {
  const { title, categories, cells, pressed, stop } = props
  return (
    <tr>
      <th scope="row" title={title}>
        <span>{title}</span>
      </th>
      {categories.map(({ id, name }, column) => {
        // A count of 0 leaves the button blank, while its spoken label still names the interview,
        // the category and the count.
        const { units, attention } = cells[column] ?? EMPTY_COVERAGE_CELL
        const words = `${title}, ${name}, ${countOf(units, 'unit')}`
        return (
          <td key={id}>
            <button
              type="button"
              tabIndex={column === stop ? 0 : -1}
              aria-label={attention ? `${words}, one needs another look` : words}
              aria-pressed={id === pressed}
              className={heat.tint}
              data-heat={frameworkHeatStep(units)}
              data-attention={attention || undefined}
            >
              {units || ''}
            </button>
          </td>
        )
      })}
    </tr>
  )
})

const STEPS: Record<string, [rows: number, columns: number]> = {
  ArrowUp: [-1, 0],
  ArrowDown: [1, 0],
  ArrowLeft: [0, -1],
  ArrowRight: [0, 1],
}

/** Of a cell, counted without the headings. */
function placeOf(button: Element): { row: number; column: number } {
  // The element must be inside a td, since the cast hides a null. Focus and key events meet this
  // because the buttons in the cells are what can take focus in the table.
  const cell = button.closest('td') as HTMLTableCellElement
  // The heading row has rowIndex 0 and the interview's name cellIndex 0, hence the two
  // subtractions: rowIndex 3 and cellIndex 2 give row 2, column 1.
  return {
    row: (cell.parentElement as HTMLTableRowElement).rowIndex - 1,
    column: cell.cellIndex - 1,
  }
}

function pressArrow(event: KeyboardEvent<HTMLTableElement>): void {
  const step = STEPS[event.key]
  // Other keys, Tab and Enter among them, keep their usual effect. For an arrow, the default is
  // prevented so that the page doesn't scroll as well.
  if (!step) return
  event.preventDefault()
  const { row, column } = placeOf(event.target as Element)
  // Past the first or last row there is nothing at the index, and the optional chaining ends the
  // move.
  const cells = event.currentTarget.tBodies[0]?.rows[row + step[0]]?.cells
  // The 1 added back skips the interview's name. Left from column 0 reaches index 0, the heading,
  // which holds no button, so the focus stays. A successful focus also fires the table's onFocus,
  // which moves the Tab stop along.
  cells?.[column + step[1] + 1]?.querySelector('button')?.focus()
}
