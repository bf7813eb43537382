/*
 * Draws one case as a table row, with its name and opener first and then a cell for each column,
 * as a summary or as a heat count. Whether material is given decides between the two. The buttons
 * carry no click handlers: the matrix finds out what was pressed from their position and from
 * data-opens-case. That keeps functions out of the props, so memo can skip a row whose data is
 * unchanged.
 */
import { memo, useId } from 'react'
import { type FrameworkCaseRow, frameworkHeatStep } from '../../../shared/framework/frameworkCases'
import { EMPTY_CELL } from '../../../shared/framework/frameworkChart'
import type { FrameworkCell } from '../../../shared/framework/frameworkState'
import { countOf } from '../../../shared/plain/countOf'
import text from '../../frame/controls/text.module.css'
import heat from '../../studio/heat.module.css'
import styles from './ChartMatrix.module.css'

interface ChartRowProps {
  row: FrameworkCaseRow
  /** Those in view. */
  columns: readonly { id: string; name: string }[]
  /** What is charted for the case, by category. */
  cells: Readonly<Record<string, FrameworkCell>> | undefined
  /** How far its cells have come, by category. */
  states: Readonly<Record<string, string>> | undefined
  /** How many passages are coded for each category; none while summaries are shown. */
  material: Readonly<Record<string, number>> | undefined
  /** The category whose cell is being written. */
  open: string | undefined
  /** The category at whose cell Tab stops. */
  stop: string | undefined
}

/** One case of the chart. Its buttons answer to the matrix, so that a row is drawn again only for its own cells. */
export const ChartRow = memo(function ChartRow(props: ChartRowProps) {
  const { row, columns, cells, states, material, open, stop } = props
  const { name } = row
  return (
    <tr>
      <th scope="row">
        <button type="button" title={name} className={styles.head}>
          <span className={text.twoLines}>{name}</span>
        </button>
        {row.grouped && (
          <span className={text.small}>{countOf(row.transcriptIds.length, 'interview')}</span>
        )}
        <button
          type="button"
          data-opens-case={row.id}
          aria-label={`Open case: ${name}`}
          className={styles.opener}
        >
          Open case
        </button>
      </th>
      {columns.map((column) => {
        // A case may have no cells at all, or none for this category. EMPTY_CELL stands in for
        // both, so the cell components can read a summary without checking.
        const cell = cells?.[column.id] ?? EMPTY_CELL
        const name = `${row.name}, ${column.name}`
        // Shared by both looks. One cell in the matrix has tabIndex 0 and the arrows reach the
        // others, which have -1. The pressed state is also what MatrixView searches for to return
        // focus when the cell is closed.
        const button = {
          type: 'button',
          tabIndex: column.id === stop ? 0 : -1,
          'aria-pressed': column.id === open,
        } as const
        // The button has to be a direct child of the td, as the arrow keys collect their cells
        // with "td > button".
        return (
          <td key={column.id}>
            {material ? (
              <HeatCell {...{ button, cell, name }} count={material[column.id] ?? 0} />
            ) : (
              <SummaryCell {...{ button, cell, name }} state={states?.[column.id]} />
            )}
          </td>
        )
      })}
    </tr>
  )
})

interface CellProps {
  /**
   * Names the type alone, but the object spread into the button also brings tabIndex and
   * aria-pressed.
   */
  button: { type: 'button' }
  cell: FrameworkCell
  /** Of its case and its category. */
  name: string
}

function SummaryCell({ button, cell, name, state }: CellProps & { state: string | undefined }) {
  const { summary, evidenceIds } = cell
  // Links the button to its words and its state for screen readers. Without a summary only the
  // state is referred to, as the label already says "write summary".
  const id = useId()
  return (
    <button
      {...button}
      aria-label={`${name}, ${summary ? 'edit' : 'write'} summary`}
      aria-describedby={summary ? `${id} ${id}-state` : `${id}-state`}
      className={styles.summary}
    >
      <span id={id} className={summary ? styles.words : styles.blank}>
        {summary || 'Write summary'}
      </span>
      <span id={`${id}-state`} data-state={state} className={styles.state}>
        {[
          state === 'Reviewed' ? '✓ Reviewed' : state,
          evidenceIds.length > 0 && countOf(evidenceIds.length, 'linked passage'),
        ]
          .filter(Boolean)
          .join(' · ')}
      </span>
    </button>
  )
}

function HeatCell({ button, cell, name, count }: CellProps & { count: number }) {
  const { summary, reviewReason, reviewed } = cell
  // Blank space alone counts as no summary, by the same test that disables the review button in
  // ChartCell.
  const isCharted = summary.trim() !== ''
  // A reason to read again outranks the review: a cell with both is announced as "read again" and
  // not as "reviewed". Parts that are false or undefined are filtered out before joining.
  const words = [
    name,
    countOf(count, 'coded passage'),
    isCharted ? 'summary charted' : 'no summary yet',
    reviewReason ? 'read again' : reviewed && 'reviewed',
  ]
  // Absent marks are passed as undefined and not as false, because React would write
  // data-charted="false" into the page, and a selector for the bare attribute would match it. A
  // count of zero is left blank but still spoken in the label.
  return (
    <button
      {...button}
      aria-label={words.filter(Boolean).join(', ')}
      data-heat={frameworkHeatStep(count)}
      data-attention={reviewReason ? true : undefined}
      data-charted={isCharted || undefined}
      className={`${styles.heat} ${heat.tint}`}
    >
      {count || ''}
    </button>
  )
}
