/*
 * Puts the thematic map together: it turns the themes and codes of the desk into a graph and hands
 * that to the general ConnectionCanvas with everything particular to this map. Content, focus and
 * selection come from useThematicMap, and choices on the canvas go back through its choose and
 * setLevel. The hooks for hints, menus and places each supply some of the canvas's props. Printing
 * takes a detour through local state: the canvas delivers a snapshot, and the sheet for pages
 * stays open as long as one is held.
 */
import { memo, useMemo, useState } from 'react'
import { MapPagesSheet } from '../../export/mapPages/MapPagesSheet'
import { Toggles } from '../../frame/controls/Toggles'
import { ConnectionCanvas } from '../../map/ConnectionCanvas'
import type { MapPaperSnapshot } from '../../map/MapGraph'
import type { MapHost } from '../../map/MapHost'
import { paperSnapshotKey } from '../../map/paperSnapshots'
import { useBusy } from '../../studio/useWorkspace'
import { usePassageServices } from '../passages/PassageServices'
import { useThemeDesk } from '../themes/ThemeDesk'
import { linkOnMap } from './linkOnMap'
import { MapContext, StatusKey } from './MapContext'
import { MapSelection } from './MapSelection'
import { contentOnMap, lookOnMap } from './NodeOnMap'
import looks from './NodeOnMap.module.css'
import { thematicGraph } from './thematicGraph'
import { useMapFaces } from './useMapFaces'
import { useMapHint } from './useMapHint'
import { useMapMenu } from './useMapMenu'
import { useMapPlaces } from './useMapPlaces'
import { useThematicMap } from './useThematicMap'

const LEVELS = { themes: 'Themes', codes: 'Themes and codes' }
const LEVEL_HINTS = {
  themes: 'Themes as cards. Choose a theme to unfold its codes.',
  codes: 'Every theme with its codes unfolded, for sorting',
}

/**
 * What never changes between renders, made once. It is spread first, so a prop of the same name
 * given later on the canvas wins. MapSelection can stand here as a ready element because it takes
 * no props and reads the desk itself.
 */
const LOOK: Partial<MapHost> = {
  claims: true,
  grouped: true,
  colourMode: 'category',
  zoomRange: { min: 0.75, max: 1.6 },
  fitRange: { min: 0.82, max: 1 },
  distantBelow: 0.82,
  // Relations are drawn with a bend; any other kind of link gets 0 and so none.
  bend: ({ kind }) => (kind === 'relation' ? 0.12 : 0),
  contextBand: true,
  canvasCorner: <StatusKey />,
  gestureHint: false,
  legend: null,
  detail: <MapSelection />,
}

interface ThematicMapProps {
  /** Where the map's tools go. */
  toolbarHost: Element | null
}

/** The themes as cards on a table, to be sorted by hand. */
export const ThematicMap = memo(function ThematicMap({ toolbarHost }: ThematicMapProps) {
  const desk = useThemeDesk()
  const { projectId, controller } = desk.road
  const isBusy = useBusy(controller)
  const services = usePassageServices()
  const map = useThematicMap()
  const { content, focus, selected } = map
  // Each name and concept that the map can show is passed on, so new text can ask for other faces.
  // The result is a dependency of the graph below although thematicGraph doesn't take it: without
  // it, nodes would keep sizes reckoned before the faces were there.
  const faces = useMapFaces([
    ...content.themes.flatMap(({ name, concept }) => [name, concept]),
    ...content.codes.map(({ name }) => name),
  ])
  // biome-ignore lint/correctness/useExhaustiveDependencies: more faces can give other sizes.
  const graph = useMemo(() => thematicGraph(content), [content, faces])
  const places = useMapPlaces(content)
  const hint = useMapHint()
  const menu = useMapMenu(map)
  // Undefined while no sheet is open; closing it sets this back.
  const [printed, print] = useState<MapPaperSnapshot>()

  // The canvas isn't mounted until the faces are known, so it never starts from a graph measured
  // without them. This return has to stay below the hooks, which React needs in the same order on
  // each render.
  if (faces === undefined) return <div data-fills="" />
  // Focus takes in the codes that hang from the card: for focus "A" with two codes, focusIds holds
  // "A" and both code nodes. Without a focus the list is empty and the key falls back to "themes".
  const hanging = graph.nodes.filter(({ parent }) => parent === focus).map(({ id }) => id)
  return (
    <div data-fills="" className={looks.map}>
      <ConnectionCanvas
        {...LOOK}
        {...places}
        graph={graph}
        viewKey={`rta:${projectId}`}
        feelKey="kw-rta-map-feel"
        paperKey={paperSnapshotKey(projectId, 'reflexive')}
        onPrint={print}
        label="Thematic map"
        title="Thematic map"
        focusIds={focus ? [focus, ...hanging] : []}
        focusKey={focus || 'themes'}
        frameFocus="reveal"
        selected={selected}
        select={map.choose}
        detailKey={selected}
        nodeContent={(node) => contentOnMap(node, content)}
        nodeProps={(node) => lookOnMap(node, content, services)}
        {...linkOnMap({
          ...{ desk, content },
          say: hint.say,
          hasLearned: hint.dismiss,
          askAboutThemes: menu.askAboutThemes,
        })}
        isBusy={isBusy}
        nodeMenu={menu.openFor}
        canvasActions={menu.canvasActions}
        canvasContext={<MapContext content={content} />}
        caption={hint.caption}
        toolbar={
          <Toggles
            label="Map content"
            names={LEVELS}
            hints={LEVEL_HINTS}
            value={content.level}
            onChoose={map.setLevel}
          />
        }
        toolbarHost={toolbarHost}
      />
      {menu.open}
      {printed && (
        <MapPagesSheet
          projectId={projectId}
          target={{ map: 'reflexive' }}
          snapshot={printed}
          shape="cards"
          onClose={() => print(undefined)}
        />
      )}
    </div>
  )
})
