import { usePassages } from '../../coding/usePassages'
import type { FrameworkHost, StageView } from '../FrameworkHost'
import { FrameworkBuilder } from './FrameworkBuilder'

/** Where the framework is built. */
export function useBuildStage(host: FrameworkHost): StageView {
  const { project, openSource, select, go, chart } = host
  const { row: passage } = usePassages(project, openSource, 'Source')
  function showColumn(categoryId: string) {
    go('chart')
    select(categoryId)
    chart.change({ view: 'matrix' })
  }
  return { view: <FrameworkBuilder {...{ host, passage }} onChart={showColumn} /> }
}
