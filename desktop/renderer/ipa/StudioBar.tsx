/*
 * Chooses what stands in the bar from the phase and the desk's selection: the switch of the
 * cross-case view, an interview switcher with a search button, or nothing. When a map is shown,
 * the bar also offers an empty element, which it hands to the desk for the map to fill.
 */
import { useCallback } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import { InterviewSwitcher } from '../studio/InterviewSwitcher'
import { WorkspaceBarEnd } from '../studio/WorkspaceBar'
import { CrossToggle } from './cases/CrossToggle'
import { useCaseThemeView } from './cases/caseThemeView'
import styles from './StudioBar.module.css'
import { type StudioDesk, useDesk } from './StudioDesk'
import type { StudioParts } from './StudioParts'

/** Under the phases: which interview it is, and what is looked for in it. */
export function StudioBar({ desk, phase, caseId, reading }: StudioParts) {
  const { transcripts } = desk.project
  const isCrossCase = useDesk(desk, ({ selection }) => selection?.kind === 'matrix')
  const isOnMap = useIsOnMap(desk, caseId)
  // Without transcripts this is passed over, and the checks below then return nothing for this
  // phase.
  if (phase === 'gets' && isCrossCase && transcripts.length > 0) {
    return (
      <>
        <CrossToggle desk={desk} />
        {isOnMap && <MapTools desk={desk} />}
      </>
    )
  }
  // The page and its table have a head of their own, once there is something to read.
  if (phase === 'read' ? desk.hasPage && !reading.error : phase !== 'pets') return null
  if (transcripts.length === 0) return null
  return (
    <>
      <InterviewSwitcher
        transcripts={transcripts}
        value={caseId}
        onChange={(chosen) =>
          desk.select({ kind: phase === 'pets' ? 'petbuilder' : 'transcript', id: chosen })
        }
      />
      {isOnMap && <MapTools desk={desk} />}
      {reading.open && (
        <WorkspaceBarEnd>
          <button
            type="button"
            aria-label="Find in this interview"
            title="Find in this interview (⌘F or Ctrl+F)"
            className={buttons.quiet}
            onClick={() => desk.find()}
          >
            Find in interview <kbd>⌘F</kbd>
          </button>
        </WorkspaceBarEnd>
      )}
    </>
  )
}

/**
 * Each kind of page remembers its view separately: one case by its id, the matrix in `crossView`.
 * All three hooks run before the first return, as React needs them in the same order on every
 * render.
 */
function useIsOnMap(desk: StudioDesk, caseId: string): boolean {
  const [caseView] = useCaseThemeView(desk, caseId)
  const selection = useDesk(desk, (state) => state.selection)
  const crossView = useDesk(desk, (state) => state.crossView)
  if (selection?.kind === 'petbuilder') return caseView === 'map'
  return selection?.kind === 'matrix' && crossView === 'map'
}

/** The map that is shown puts its tools here. */
function MapTools({ desk }: Pick<StudioParts, 'desk'>) {
  // Kept the same between renders: React would otherwise call a new function with null and then
  // the element each time, and set the desk's state twice. On unmounting it gets null, which takes
  // the element back.
  const keep = useCallback((mapTools: HTMLElement | null) => desk.set({ mapTools }), [desk])
  return <div ref={keep} className={styles.mapTools} />
}
