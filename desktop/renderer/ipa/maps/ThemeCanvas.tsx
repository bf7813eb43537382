import { useEffect, useMemo, useState } from 'react'
import { countOf } from '../../../shared/plain/countOf'
import { MapPagesSheet } from '../../export/mapPages/MapPagesSheet'
import { ConnectionCanvas } from '../../map/ConnectionCanvas'
import type { MapPaperSnapshot } from '../../map/MapGraph'
import type { MapHost } from '../../map/MapHost'
import { paperSnapshotKey } from '../../map/paperSnapshots'
import { useDesk } from '../StudioDesk'
import { ToastWhenCovered } from '../StudioToast'
import { choose } from './branches'
import { isInPanel } from './MapContent'
import styles from './MapPanel.module.css'
import { linkingOn, menusOn } from './mapHost'
import { useIsBlocked, useMap } from './ThemeMap'
import type { ThemeMapParts } from './useThemeMap'

/** With more statements, a map unfolds the chosen branch only. */
export const MOST_UNFOLDED = 1000

/** Why the statements of all themes aren't on a map that should show them. */
export const tooManyToUnfold = (count: number): string =>
  `${countOf(count, 'statement')} are too many to show at once. Choose a theme to unfold its own.`

type ThemeCanvasProps = ThemeMapParts & Omit<MapHost, 'selected' | 'select' | 'revealed'>

/** The canvas of both maps of themes: what can be chosen, moved, played and printed on them. */
export function ThemeCanvas(props: ThemeCanvasProps) {
  const { map, moves, content, items, voices, showSource, unfolded, source, ...host } = props
  const { graph } = host
  const { caseId, desk } = map
  const projectId = desk.project.id
  const { selected, building, transfer, revealed: shownId } = useMap(map, (state) => state)
  const blocked = useIsBlocked(map)
  const toolbarHost = useDesk(desk, ({ mapTools }) => mapTools)
  const [printed, print] = useState<MapPaperSnapshot>()
  const linking = useMemo(() => linkingOn(map, items), [map, items])
  // biome-ignore lint/correctness/useExhaustiveDependencies: what can't be done now is drawn so.
  const menus = useMemo(() => menusOn(map, items, voices), [map, items, voices, blocked])
  const paperMap = caseId ? 'ipa-personal' : 'ipa-group'

  // A clip ends when its statement is neither on the map nor in the panel any more.
  const { clipId, stop } = voices
  const isGone =
    clipId !== '' &&
    !graph.nodes.some(({ id }) => id === clipId) &&
    !isInPanel(items, selected, clipId)
  useEffect(() => {
    if (isGone) stop()
  }, [isGone, stop])
  return (
    <div data-fills="" data-map-workspace="" className={styles.map}>
      <ToastWhenCovered desk={desk}>
        <ConnectionCanvas
          {...host}
          {...linking}
          {...menus}
          isBusy={blocked}
          grouped
          gestureHint={false}
          toolbarHost={toolbarHost}
          paperKey={paperSnapshotKey(projectId, paperMap, caseId)}
          onPrint={print}
          transfer={transfer}
          revealed={shownId || undefined}
          selected={selected}
          select={(node) => choose(map, graph, node)}
          detailKey={building ? 'building' : selected}
        />
      </ToastWhenCovered>
      {source}
      {printed && (
        <MapPagesSheet
          projectId={projectId}
          target={{ map: paperMap, transcriptId: caseId || undefined }}
          snapshot={printed}
          shape={printed.shape}
          onClose={() => print(undefined)}
        />
      )}
    </div>
  )
}
