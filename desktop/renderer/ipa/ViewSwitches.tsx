import { ViewSwitch } from '../studio/ViewSwitch'
import { useDesk } from './StudioDesk'
import type { StudioParts } from './StudioParts'

/** At the end of the phases: the other way to look at the same work. */
export function ViewSwitches({ desk, phase }: StudioParts) {
  const isTable = useDesk(desk, (state) => state.viewMode === 'matrix')
  if (phase !== 'read' || !desk.hasPage) return null
  return (
    <ViewSwitch
      label="Table view"
      icon={<TableIcon />}
      checked={isTable}
      change={(checked) => desk.chooseView(checked ? 'matrix' : 'read')}
      title={
        isTable
          ? 'The page: the interview between your two margins'
          : 'The Table: statements, the interview and your three kinds of note, side by side'
      }
    />
  )
}

const TableIcon = () => (
  <svg aria-hidden="true" width="16" height="16" viewBox="0 0 16 16" fill="none">
    <path
      d="M3.5 2.5h9a1 1 0 0 1 1 1v9a1 1 0 0 1-1 1h-9a1 1 0 0 1-1-1v-9a1 1 0 0 1 1-1ZM2.5 6h11M6.2 6v7.5M9.8 6v7.5"
      stroke="currentColor"
      strokeWidth="1.2"
    />
  </svg>
)
