/*
 * Fills the chart's place while there are cases but no categories, naming the cases and leading to
 * the framework, where categories are made. Existing codes are mentioned only if there are some.
 */
import type { FrameworkCaseRow } from '../../../shared/framework/frameworkCases'
import { countOf } from '../../../shared/plain/countOf'
import buttons from '../../frame/controls/buttons.module.css'
import { EmptyState } from '../../frame/controls/EmptyState'
import { useCodes } from '../../study/useStored'
import type { FrameworkHost } from '../FrameworkHost'

interface EmptyChartProps {
  host: FrameworkHost
  cases: readonly FrameworkCaseRow[]
}

/** The cases are there, and have nothing to be charted in. */
export function EmptyChart({ host, cases }: EmptyChartProps) {
  // Until the codes have loaded the list is empty, so the sentence about them is left out rather
  // than counting none.
  const codes = useCodes(host.project.id).value ?? []
  return (
    <EmptyState
      title={`${countOf(cases.length, 'case')} ready to chart`}
      action={
        <button type="button" className={buttons.primary} onClick={() => host.go('framework')}>
          Build the framework
        </button>
      }
    >
      {codes.length > 0 &&
        `${countOf(codes.length, 'existing code is', 'existing codes are')} ready to organise. `}
      Add a category for your first column. Case organisation is available above.
      <br />
      {cases.map(({ name }) => name).join(' · ')}
    </EmptyState>
  )
}
