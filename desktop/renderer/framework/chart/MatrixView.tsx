/*
 * Puts the tools, the matrix and the open cell side by side and passes actions between them. The
 * open cell is kept in the chart as two ids, which are looked up again at each render, and the
 * panel appears only if both are found. Its key joins the ids, so another cell mounts a new panel
 * and nothing said about the last one carries over.
 */
import { type RefObject, useRef } from 'react'
import type { FrameworkCaseRow } from '../../../shared/framework/frameworkCases'
import type { DrawPassage } from '../../coding/usePassages'
import { useDraft } from '../../studio/useWorkspace'
import { recordIn } from '../../study/recordIn'
import type { FrameworkHost } from '../FrameworkHost'
import { ChartCell } from './ChartCell'
import { ChartMatrix } from './ChartMatrix'
import { MatrixTools } from './MatrixTools'
import styles from './MatrixView.module.css'
import type { Matrix } from './useMatrix'

interface MatrixViewProps {
  host: FrameworkHost
  cases: readonly FrameworkCaseRow[]
  matrix: Matrix
  passage: DrawPassage
  /** For the summary of the open cell. */
  field: RefObject<HTMLTextAreaElement | null>
}

/** The chart as a whole, with the cell that is being written beside it. */
export function MatrixView(props: MatrixViewProps) {
  const { host, cases, matrix, passage, field } = props
  const { chart, road } = host
  const { cell } = chart
  // Both may have gone: an undo takes cases and categories away.
  const row = recordIn(cases, cell?.caseId)
  const category = useDraft(road.controller, ({ categories }) =>
    recordIn(categories, cell?.categoryId),
  )
  const panel = useRef<HTMLElement>(null)
  // Focus moves first, while the cell is still marked as pressed; once the change is drawn, the
  // query would find nothing. If its page has been turned away, no cell matches and only the
  // closing takes place.
  function closeCell() {
    // It may have been opened elsewhere, as from a comparison.
    panel.current?.querySelector<HTMLElement>('td [aria-pressed="true"]')?.focus()
    chart.change({ cell: undefined })
  }
  // Serves the rows, which pass their own id, and the tools, which pass the case in hand or else
  // the first.
  const openCase = (caseId: string) => chart.change({ caseId, isCaseOpen: true })
  return (
    <div data-fills="" className={styles.sides}>
      <MatrixTools
        {...{ host, matrix }}
        onOpenCase={
          cases[0] && (() => openCase((recordIn(cases, chart.caseId) ?? cases[0])?.id ?? ''))
        }
      />
      <section ref={panel} aria-label="Case by category matrix" className={styles.panel}>
        <ChartMatrix
          {...{ host, cases, matrix }}
          open={row && category && cell}
          onOpenCase={openCase}
        />
      </section>
      {row && category && (
        <ChartCell
          key={`${row.id} ${category.id}`}
          {...{ host, row, category, passage, field }}
          onClose={closeCell}
          onCompare={() => chart.compare({ categoryId: category.id })}
        />
      )}
    </div>
  )
}
