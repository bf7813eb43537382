import buttons from '../frame/controls/buttons.module.css'
import { MapViewToggle, ViewSwitch } from '../studio/ViewSwitch'
import { useCaseThemeView } from './cases/caseThemeView'
import { type StudioDesk, useDesk } from './StudioDesk'
import type { StudioParts } from './StudioParts'

/** At the end of the phases: the other way to look at the same work. */
export function ViewSwitches({ desk, phase, caseId }: StudioParts) {
  const selection = useDesk(desk, (state) => state.selection)
  const crossView = useDesk(desk, (state) => state.crossView)
  const [caseView, chooseCaseView] = useCaseThemeView(desk, caseId)
  if (phase === 'read') {
    return (
      <>
        <BackToTheme desk={desk} />
        {desk.hasPage && <TableSwitch desk={desk} />}
      </>
    )
  }
  if (selection?.kind === 'petbuilder') {
    return (
      <MapViewToggle
        checked={caseView === 'map'}
        change={(isMap) => chooseCaseView(isMap ? 'map' : 'table')}
      />
    )
  }
  if (phase !== 'gets' || selection?.kind !== 'matrix' || crossView === 'compare') return null
  return (
    <MapViewToggle
      checked={crossView === 'map'}
      change={(isMap) => desk.chooseCrossView(isMap ? 'map' : 'themes')}
    />
  )
}

/** To the theme whose words are read in context. */
function BackToTheme({ desk }: { desk: StudioDesk }) {
  const theme = useDesk(desk, ({ themeReturn }) => themeReturn)
  if (!theme) return null
  return (
    <button
      type="button"
      aria-label="Back to theme"
      title={`Back to “${theme.id}”`}
      className={buttons.quiet}
      onClick={() => desk.select(theme)}
    >
      ‹ Theme
    </button>
  )
}

function TableSwitch({ desk }: { desk: StudioDesk }) {
  const isTable = useDesk(desk, (state) => state.viewMode === 'matrix')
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
