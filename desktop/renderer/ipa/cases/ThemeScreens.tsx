import buttons from '../../frame/controls/buttons.module.css'
import { ReadState } from '../../study/ReadState'
import { useAnnotations, useIpaThemes } from '../../study/useStored'
import { CaseMap } from '../maps/CaseMap'
import { GroupMap } from '../maps/GroupMap'
import { type StudioDesk, useDesk } from '../StudioDesk'
import type { StudioParts } from '../StudioParts'
import { CaseThemes } from '../themes/CaseThemes'
import { HeldArrangement } from '../themes/clusters/HeldArrangement'
import { ThemePage } from '../themes/ThemePage'
import { AcrossCases } from './AcrossCases'
import { GroupThemeBoard } from './board/GroupThemeBoard'
import { CrossToggle } from './CrossToggle'
import { useCaseThemeView } from './caseThemeView'
import { CaseComparison } from './comparison/CaseComparison'
import { FindingsWorkspace } from './findings/FindingsWorkspace'
import styles from './ThemeScreens.module.css'

/** Personal and group themes, and the interviews beside each other. */
export function ThemeScreens(parts: StudioParts) {
  const { id } = parts.desk.project
  const needed = [useIpaThemes(id), useAnnotations(id)]
  // Drawn without them, it would look as if nothing had been written yet.
  const isUnread = needed.some(({ error, value }) => error !== undefined && value === undefined)
  if (isUnread) return <ReadState of={needed} waiting="Opening themes…" />
  return <ThemeScreen {...parts} />
}

function ThemeScreen({ desk, caseId }: StudioParts) {
  const selection = useDesk(desk, (state) => state.selection)
  const visit = useDesk(desk, (state) => state.visit)
  const crossTab = useDesk(desk, (state) => state.crossTab)
  const [caseView] = useCaseThemeView(desk, caseId)
  switch (selection?.kind) {
    case 'petbuilder':
      return (
        <section aria-label="Personal theme workspace" className={styles.region}>
          <HeldArrangement desk={desk} />
          {caseView === 'map' ? (
            <CaseMap key={caseId} desk={desk} caseId={caseId} />
          ) : (
            <CaseThemes key={caseId} desk={desk} caseId={caseId} />
          )}
        </section>
      )
    case 'matrix':
      return crossTab === 'build' ? (
        <GroupThemes desk={desk} caseId={caseId} />
      ) : (
        <AcrossCases desk={desk}>
          {(model) => <FindingsWorkspace desk={desk} model={model} />}
        </AcrossCases>
      )
    case 'pet':
    case 'get':
      return (
        <ThemePage key={visit} desk={desk} selection={selection} back={<BackToMap desk={desk} />} />
      )
    default:
      return null
  }
}

/** How group themes are worked on: the interviews beside each other, on a board, or on a map. */
function GroupThemes({ desk, caseId }: Pick<StudioParts, 'desk' | 'caseId'>) {
  const view = useDesk(desk, ({ crossView }) => crossView)
  return (
    <>
      {/* Else the bar above has it. */}
      {desk.project.transcripts.length === 0 && (
        <div className={styles.views}>
          <CrossToggle desk={desk} />
        </div>
      )}
      {view === 'map' ? (
        <GroupMap desk={desk} />
      ) : (
        <AcrossCases desk={desk}>
          {(model) =>
            view === 'compare' ? (
              <CaseComparison desk={desk} model={model} />
            ) : (
              <GroupThemeBoard desk={desk} model={model} caseId={caseId} />
            )
          }
        </AcrossCases>
      )}
    </>
  )
}

/** To the map that a theme was opened on. */
function BackToMap({ desk }: { desk: StudioDesk }) {
  const map = useDesk(desk, ({ mapReturn }) => mapReturn)
  if (!map) return null
  return (
    <button
      type="button"
      className={`${buttons.quiet} ${styles.back}`}
      onClick={() => {
        desk.set({ mapReturn: undefined })
        desk.select(map)
      }}
    >
      ‹ Back to theme map
    </button>
  )
}
