/*
 * Puts a whole map together from the parts that do the work. `useMapStage` makes one drawing from
 * the host's props, and the toolbar, world, viewport, hints, menu and footer get that drawing or
 * its `stage`, so they share one state. What may be linked or dropped is the host's to say and
 * travels along in the drawing. Keys bubble up to the section, where a drag under way is asked
 * first and the expanded view gets the rest.
 */
import {
  type CSSProperties,
  type KeyboardEvent,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { createPortal } from 'react-dom'
import styles from './ConnectionCanvas.module.css'
import { DropHint } from './drawing/DropHint'
import { GestureHint } from './drawing/GestureHint'
import type { MapDrawing } from './drawing/MapDrawing'
import { MapFooter } from './drawing/MapFooter'
import { MapMenu } from './drawing/MapMenu'
import { MapViewport } from './drawing/MapViewport'
import { MapWorld } from './drawing/MapWorld'
import { useLeaving } from './drawing/useLeaving'
import { leavesThePage } from './gestures/leavesThePage'
import { useMapHand } from './gestures/useMapHand'
import type { MapPoint } from './MapGraph'
import type { MapHost } from './MapHost'
import { driftAbout } from './stage/driftAbout'
import { MapToolbar } from './toolbar/MapToolbar'
import { useMapFeel } from './toolbar/useMapFeel'
import { useExpandedView } from './useExpandedView'
import { useMapStage, useTrace } from './useMapStage'

/** A map of nodes and links that is arranged by hand. Its screen says what is on it, and what linking means. */
export function ConnectionCanvas(host: MapHost) {
  // A host without a `viewKey` of its own has one view for each `storageKey`.
  const { viewKey = host.storageKey, canvasContext, contextBand } = host
  const section = useRef<HTMLElement>(null)
  const feel = useMapFeel(host.feelKey, viewKey)
  const drawing = useMapStage(host, viewKey, feel)
  const { stage } = drawing
  const leaving = useLeaving(drawing.graph, stage)
  const trace = useTrace(drawing)
  const hand = useMapHand(stage)
  const expanded = useExpandedView(section)
  const isDrifting = feel.preferences.motion > 0 && !drawing.isStill
  // What `driftAbout` returns becomes the cleanup of the effect, so it is called once motion is
  // set to 0, the map is to be still, the stage changes or the map is left.
  useEffect(() => {
    if (isDrifting && section.current) return driftAbout(stage, section.current)
  }, [stage, isDrifting])
  // Kept with the view it was opened in: after a change from one `viewKey` to another, the menu is
  // no longer drawn, as its point belongs to the former view.
  const [menu, setMenu] = useState<{ at: MapPoint; viewKey: string }>()

  function pressKey(event: KeyboardEvent) {
    if (leavesThePage(event)) event.preventDefault()
    // The order counts: `cancel` is called for Escape only, and answers whether it ended
    // something. If so, the key stops here, so that one press does not end a drag and close the
    // expanded view as well.
    if (event.key !== 'Escape' || !hand.cancel()) return expanded.pressKey(event)
    event.preventDefault()
    event.stopPropagation()
  }

  const toolbar = (
    <MapToolbar
      drawing={drawing}
      feel={feel}
      isExpanded={expanded.isExpanded}
      onExpand={expanded.toggle}
      expandButton={expanded.button}
    />
  )
  // The expanded map is a modal dialog and needs its toolbar inside. In a portal, key presses
  // still reach `pressKey`, since React passes events up its own tree.
  const toolbarHost = host.grouped && !expanded.isExpanded && host.toolbarHost
  return (
    <section
      ref={section}
      {...marksOf(drawing)}
      // A press beside its controls leaves the keys with it.
      {...(expanded.isExpanded && { role: 'dialog', 'aria-modal': true, tabIndex: -1 })}
      aria-label={host.label}
      className={styles.canvas}
      style={{ '--connection-weight': feel.preferences.lineWeight } as CSSProperties}
      onKeyDown={pressKey}
    >
      {toolbarHost ? createPortal(toolbar, toolbarHost) : toolbar}
      <div className={styles.body}>
        <div className={styles.column}>
          {canvasContext && contextBand && (
            <div data-map-context="" className={styles.band}>
              {canvasContext}
            </div>
          )}
          <MapViewport stage={stage} hand={hand} openMenu={(at) => setMenu({ at, viewKey })}>
            {canvasContext && !contextBand && (
              <div data-map-context="" className={styles.context}>
                {canvasContext}
              </div>
            )}
            <MapWorld drawing={drawing} leaving={leaving} trace={trace} />
            {host.canvasCorner}
            {host.gestureHint !== false && <GestureHint stage={stage} />}
          </MapViewport>
        </div>
        <MapDetails host={host} />
      </div>
      {menu?.viewKey === viewKey && (
        <MapMenu stage={stage} at={menu.at} close={() => setMenu(undefined)} />
      )}
      <DropHint stage={stage} />
      <MapFooter drawing={drawing} />
    </section>
  )
}

/**
 * An empty text writes the attribute and `undefined` leaves it out, so `data-rta-map` is there
 * only for hosts with `claims`.
 */
const marksOf = ({ host, preferences }: MapDrawing) => ({
  'data-connection-map': '',
  'data-fills': '',
  'data-rta-map': host.claims ? '' : undefined,
  'data-map-colours': host.colourMode ?? 'participant',
  'data-map-shape': preferences.shape,
})

/** What the screen says beside the map. */
function MapDetails({ host: { detail, detailKey } }: { host: MapHost }) {
  const panel = useRef<HTMLElement>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: something else is told, from its start.
  useLayoutEffect(() => {
    // Runs before the paint, so new details are not seen scrolled down first. Text that changes
    // under the same `detailKey` keeps its place.
    panel.current?.scrollTo(0, 0)
  }, [detailKey])
  return (
    detail && (
      <aside ref={panel} aria-label="Map details" className={styles.details}>
        {detail}
      </aside>
    )
  )
}
