/*
 * Draws the column beside the map from the map's shared state and the parts handed in. The last
 * move and its undo come first, then the question about a move, then a playback message, and below
 * them either the form for a new theme or the children. The forms close themselves by writing
 * undefined back to the map's state, which this component reads again.
 */
import { type ReactNode, useDeferredValue } from 'react'
import buttons from '../../frame/controls/buttons.module.css'
import { Failure } from '../../frame/controls/Failure'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { useDesk } from '../StudioDesk'
import { BuildPet } from '../themes/linking/BuildPet'
import styles from './MapPanel.module.css'
import type { PanelParts } from './PanelParts'
import { useIsBlocked, useMap } from './ThemeMap'
import { showNewPet } from './themesOnMap'
import { WhyMove } from './WhyMove'
import { isStillSo } from './whyMove'

interface MapPanelProps extends PanelParts {
  /** A statement tells of its own playback. */
  hasStatement: boolean
  /** What is chosen on the map. */
  children: ReactNode
}

/** Beside the map: what was done last, then what is chosen, or the new theme that is being named. */
export function MapPanel({ map, moves, content, voices, hasStatement, children }: MapPanelProps) {
  const asked = useMap(map, (state) => state.why)
  // Tested against the content of each render, so a question that no longer fits disappears
  // although the state still holds it.
  const why = asked && isStillSo(content, asked) ? asked : undefined
  const building = useMap(map, (state) => state.building)
  // Undefined while nothing is being built, and also when the interview isn't in the content; the
  // children then stand instead of the form.
  const of = content.cases.find(({ id }) => id === building?.caseId)
  const selected = useMap(map, (state) => state.selected)
  // The deferred value lags one render behind: going from 'a' to 'b', the first render compares
  // 'b' with 'a' and gives true, the next compares 'b' with 'b' and gives false.
  const isOther = selected !== useDeferredValue(selected)
  // What had the focus often goes with what it did. Whatever is chosen instead is read from its beginning.
  const steady = useSteadyFocus<HTMLDivElement>(isOther && selected ? wayBack : 'neighbour')
  return (
    <div {...steady} className={styles.panel}>
      <LastMove map={map} moves={moves} />
      {why && (
        <WhyMove
          key={JSON.stringify(why)}
          projectId={map.desk.project.id}
          move={why}
          done={() => map.set({ why: undefined })}
        />
      )}
      {!hasStatement && voices.message && <p role="status">{voices.message}</p>}
      {building && !building.isForOne && of ? (
        <BuildPet
          key={of.id}
          desk={map.desk}
          transcriptId={of.id}
          participant={of.participant}
          statements={of.statements}
          initial={building.links}
          cancel={() => map.set({ building: undefined })}
          created={(pet, links) => showNewPet(map, of, pet, links)}
        />
      ) : (
        children
      )}
    </div>
  )
}

/**
 * A disabled back button is not matched, as it couldn't take the focus.
 */
const wayBack = (panel: Element | null) =>
  panel?.querySelector<HTMLElement>(`.${styles.back}:enabled`)

function LastMove({ map, moves }: Pick<PanelParts, 'map' | 'moves'>) {
  const { notice, error, undo } = moves
  const isLinking = useDesk(map.desk, (state) => state.isLinking)
  const blocked = useIsBlocked(map)
  return (
    <>
      <Failure error={error} />
      {notice && (
        <p role="status" className={styles.row}>
          {isLinking ? 'Saving…' : notice}
          {undo && (
            <button
              type="button"
              disabled={blocked}
              className={buttons.quiet}
              onClick={() => {
                // The question is closed before the undo starts, without waiting for how it ends.
                map.set({ why: undefined })
                void undo()
              }}
            >
              Undo move
            </button>
          )}
        </p>
      )}
    </>
  )
}
