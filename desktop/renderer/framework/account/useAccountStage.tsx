import { Link } from 'react-router'
import { usePassages } from '../../coding/usePassages'
import buttons from '../../frame/controls/buttons.module.css'
import type { FrameworkHost, StageView } from '../FrameworkHost'
import { FrameworkAccount } from './FrameworkAccount'

/** Where the account is written, with ways back to all that it draws on. */
export function useAccountStage(host: FrameworkHost): StageView {
  const { project, openSource, go, chart } = host
  const { row: passage } = usePassages(project, openSource)
  return {
    tools: (
      <Link to={`/projects/${project.id}/export`} className={buttons.button}>
        Open exports
      </Link>
    ),
    view: (
      <FrameworkAccount
        {...{ host, passage }}
        onCell={(cell) => {
          go('chart')
          chart.openCell(cell)
        }}
        onCompare={(categoryId) => {
          go('chart')
          chart.compare({ categoryId })
        }}
      />
    ),
  }
}
