/*
 * Takes in pointer, key, focus and drag events for the whole map and hands them on. Presses and
 * moves go to the hand, keys to pressMapKey, drags from outside to their own hook, and the node
 * under the pointer or focus to the stage. It decides by itself only which menu a press with the
 * other button opens: a node's, the map's or neither.
 */
import {
  type FocusEvent,
  type KeyboardEvent,
  type MouseEvent,
  type PointerEvent,
  type ReactNode,
  useLayoutEffect,
  useRef,
} from 'react'
import { usePart } from '../../frame/SharedState'
import type { MapHand } from '../gestures/MapHand'
import { pressMapKey } from '../gestures/pressMapKey'
import { useOutsideDrag } from '../gestures/useOutsideDrag'
import type { MapPoint } from '../MapGraph'
import type { MapStage } from '../stage/MapStage'
import { watchViewport } from '../stage/watchViewport'
import styles from './MapViewport.module.css'
import { useFocusOnMap } from './useFocusOnMap'

interface MapViewportProps {
  stage: MapStage
  hand: MapHand
  openMenu: (at: MapPoint) => void
  children: ReactNode
}

/** The window onto the map, which hears the pointer and the keys. */
export function MapViewport({ stage, hand, openMenu, children }: MapViewportProps) {
  const viewport = useRef<HTMLDivElement>(null)
  const isDraggedOver = usePart(stage, (now) => now.isDraggedOver)
  const outsideDrag = useOutsideDrag(stage)
  const followFocus = useFocusOnMap(stage, viewport)
  // A layout effect, so watching starts before the first paint. What watchViewport returns is
  // handed to React as the cleanup, and another stage starts the watch anew.
  useLayoutEffect(
    () => (viewport.current ? watchViewport(stage, viewport.current) : undefined),
    [stage],
  )

  // Outside a node the id is undefined, which clears what was pointed at.
  const point = ({ target }: PointerEvent | FocusEvent) => stage.pointAt(stage.nodeIn(target)?.id)

  function openMenuAt(event: MouseEvent) {
    const { target, clientX: x, clientY: y } = event
    const isIn = (marks: string) => target instanceof Element && target.closest(marks)
    if (isIn(KEEP_THEIR_MENU)) return
    const node = isIn('[data-map-node]') ? stage.nodeIn(target) : undefined
    // A node without a menu, or a map without actions, leaves the event untouched, so the usual
    // menu can still appear.
    if (node ? !stage.host.nodeMenu : !stage.hasActions) return
    event.preventDefault()
    event.stopPropagation()
    // The press may already have begun a gesture; with claims it is given up before a menu opens.
    if (stage.host.claims) hand.cancel()
    if (node) return stage.host.nodeMenu?.(node, { x, y })
    // The map takes the focus before its menu opens, and preventScroll keeps the page from jumping
    // to it.
    viewport.current?.focus({ preventScroll: true })
    openMenu({ x, y })
  }

  // Clicks are heard while capturing, so the hand learns of them before a node's own button. The
  // browser also reports a lost capture after an ordinary release, so hand.lose can follow
  // hand.up.
  return (
    <div
      {...outsideDrag}
      ref={viewport}
      data-map-viewport=""
      data-map-dragging={isDraggedOver || undefined}
      // biome-ignore lint/a11y/noNoninteractiveTabindex: it can be moved and zoomed by keys.
      tabIndex={0}
      role="application"
      aria-label="Map canvas. Drag to pan, pinch to zoom, Tab to visit nodes."
      className={styles.viewport}
      onPointerDown={hand.down}
      onPointerMove={hand.move}
      onPointerUp={hand.up}
      onPointerCancel={hand.lose}
      onLostPointerCapture={hand.lose}
      onClickCapture={hand.click}
      onPointerOver={point}
      onPointerLeave={() => stage.pointAt(undefined)}
      onFocus={(event) => {
        // Focus events bubble in React, so this hears nodes and buttons inside the map as well as
        // the viewport.
        followFocus(event.target)
        point(event)
      }}
      onBlur={() => {
        // Moving from one node to another blurs first and focuses next, so this clearing is
        // followed at once by the new target.
        followFocus()
        stage.pointAt(undefined)
      }}
      onContextMenu={openMenuAt}
      onKeyDown={(event: KeyboardEvent<HTMLElement>) => pressMapKey(event, stage, openMenu)}
    >
      {children}
    </div>
  )
}

/** Where a press with the other button opens nothing of the map's. */
const KEEP_THEIR_MENU = '[data-map-node-action], [data-map-context], [data-map-link-label]'
