/*
 * Puts together the tools and the view of the chart stage. The chart's place in the host decides
 * between the comparison, one opened case and the matrix, in that order of precedence, and a chart
 * without categories in use shows an empty state instead. The matrix and comparison states are
 * held here, above the views, so they outlast a switch between them. Organising cases opens over
 * whichever view is shown.
 */
import { useEffect, useRef, useState } from 'react'
import { useSearchParams } from 'react-router'
import type { CellPlace } from '../../../shared/framework/frameworkState'
import { usePassages } from '../../coding/usePassages'
import buttons from '../../frame/controls/buttons.module.css'
import { Toggles } from '../../frame/controls/Toggles'
import { useFocusSoon } from '../../frame/useFocusSoon'
import { useDraft } from '../../studio/useWorkspace'
import { recordIn } from '../../study/recordIn'
import { OrganiseCases } from '../cases/OrganiseCases'
import { ComparisonView } from '../comparisons/ComparisonView'
import { useComparing } from '../comparisons/useComparing'
import type { FrameworkHost, StageView } from '../FrameworkHost'
import { useCases } from '../useCases'
import { CaseLens } from './CaseLens'
import { EmptyChart } from './EmptyChart'
import { MatrixView } from './MatrixView'
import { useMatrix } from './useMatrix'

const VIEWS = { matrix: 'Matrix', comparison: 'Compare' }

/** Where every case is charted in every category, and cases are compared. */
export function useChartStage(host: FrameworkHost): StageView {
  const { project, road, chart } = host
  const cases = useCases(host)
  const matrix = useMatrix(project.id)
  // A saved comparison is passed on only while one category is compared across cases.
  const comparing = useComparing(project.id, chart.direction === 'category' ? chart.savedId : '')
  // Read for the first state only: a later change of the address neither opens nor closes the
  // dialog.
  const [address] = useSearchParams()
  const [isOrganising, setOrganising] = useState(address.has('organise'))
  const { row: passage } = usePassages(project, host.openSource)
  const field = useFocusedField(chart.cell)
  const focusSoon = useFocusSoon()
  // Archived categories do not count, so a chart with nothing but archived ones is shown as empty.
  const hasColumns = useDraft(road.controller, ({ categories }) =>
    categories.some(({ archived }) => !archived),
  )

  // If the opened case is no longer among the cases, this is undefined and the matrix is shown
  // instead.
  const read = chart.isCaseOpen ? recordIn(cases, chart.caseId) : undefined
  const view =
    chart.view === 'comparison' ? (
      <ComparisonView {...{ host, cases, comparing, passage }} />
    ) : read ? (
      <CaseLens
        {...{ host, passage }}
        row={read}
        onClose={() => {
          // The case has to close first, because the button to be focused is in the matrix. It is
          // therefore looked up by a function later, not here.
          chart.change({ isCaseOpen: false })
          focusSoon(() => openerOf(read.id))
        }}
      />
    ) : (
      <MatrixView {...{ host, cases, matrix, passage, field }} />
    )
  return {
    tools: (
      <>
        <Toggles
          label="Chart view"
          names={VIEWS}
          value={chart.view}
          onChoose={(view) => chart.change({ view, isCaseOpen: false })}
        />
        <button type="button" className={buttons.button} onClick={() => setOrganising(true)}>
          Organise cases
        </button>
      </>
    ),
    view: (
      <>
        {hasColumns ? view : <EmptyChart {...{ host, cases }} />}
        {isOrganising && <OrganiseCases host={host} onClose={() => setOrganising(false)} />}
      </>
    ),
  }
}

/** The button beside a case in the matrix that opens it. */
const openerOf = (caseId: string) =>
  [...document.querySelectorAll<HTMLElement>('[data-opens-case]')].find(
    ({ dataset }) => dataset.opensCase === caseId,
  )

/** Whoever opens a cell writes on in it next, as soon as it is there. */
function useFocusedField(cell: CellPlace | undefined) {
  // The effect has no dependency list since the textarea may appear in a later render than the
  // cell. Cells are compared by reference, so each newly made place takes the focus once, and
  // further renders leave the caret alone.
  const field = useRef<HTMLTextAreaElement>(null)
  const focused = useRef<CellPlace>(undefined)
  useEffect(() => {
    // Waits without recording the cell while its field is missing, so the next render tries again.
    // An undefined cell is recorded, which lets the same place take the focus when it is opened
    // again.
    if (cell === focused.current || (cell && !field.current)) return
    focused.current = cell
    const summary = field.current
    summary?.focus({ preventScroll: true })
    // Both ends are set to the length, which puts the caret after the last character with nothing
    // selected.
    summary?.setSelectionRange(summary.value.length, summary.value.length)
  })
  return field
}
