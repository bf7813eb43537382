/*
 * Turns keys into panning, zooming, framing, nudging or a menu, depending on whether the map
 * itself or something within it has the focus. Both handlers answer whether they used the key.
 * Only then is the event kept from the browser and from outer handlers, so that other keys work as
 * usual.
 */
import type { KeyboardEvent } from 'react'
import type { MapPoint } from '../MapGraph'
import type { MapStage } from '../stage/MapStage'

/** Window pixels that an arrow moves the paper by, and world pixels that it moves a node by. */
const PAN = 40
const NUDGE = 24
export const ZOOM = 1.2

const ARROWS: Readonly<Record<string, MapPoint>> = {
  ArrowLeft: { x: -1, y: 0 },
  ArrowRight: { x: 1, y: 0 },
  ArrowUp: { x: 0, y: -1 },
  ArrowDown: { x: 0, y: 1 },
}

const opensMenu = ({ key, shiftKey }: KeyboardEvent): boolean =>
  key === 'ContextMenu' || (key === 'F10' && shiftKey)

/** Keys on the map itself and on its nodes. */
export function pressMapKey(
  event: KeyboardEvent<HTMLElement>,
  stage: MapStage,
  openMenu: (at: MapPoint) => void,
): void {
  const { target, currentTarget } = event
  const isDone =
    target === currentTarget ? pressOnMap(event, stage, openMenu) : pressOnNode(event, stage)
  if (!isDone) return
  event.preventDefault()
  event.stopPropagation()
}

function pressOnMap(
  event: KeyboardEvent<HTMLElement>,
  stage: MapStage,
  openMenu: (at: MapPoint) => void,
): boolean {
  const { key, currentTarget } = event
  const way = ARROWS[key]
  // The paper moves against the arrow: ArrowRight pans by x = -40, which brings what lies to the
  // right into view.
  if (way) stage.pan({ x: -PAN * way.x, y: -PAN * way.y })
  else if (key === '+' || key === '=') stage.zoom(ZOOM)
  else if (key === '-') stage.zoom(1 / ZOOM)
  else if (key === '0') stage.arrangement.frame('all')
  else if (opensMenu(event) && stage.hasActions) {
    const { left, top } = currentTarget.getBoundingClientRect()
    openMenu({ x: left + 28, y: top + 80 })
  } else return false
  return true
}

function pressOnNode(event: KeyboardEvent, stage: MapStage): boolean {
  const { target, key, altKey } = event
  const element = target instanceof Element ? target : undefined
  // The focus must be on the node element itself; keys pressed on a control inside it are left
  // alone.
  const node = element?.hasAttribute('data-map-node') && stage.nodeIn(element)
  if (!node || !element) return false
  const way = ARROWS[key]
  // Alt with ArrowUp moves the node by y = -24; an arrow without Alt ends up unused.
  if (altKey && way) {
    stage.nudge(node.id, { x: NUDGE * way.x, y: NUDGE * way.y })
    return true
  }
  if (!opensMenu(event) || !stage.host.nodeMenu) return false
  const { left, bottom } = element.getBoundingClientRect()
  stage.host.nodeMenu(node, { x: left + 12, y: bottom + 4 })
  return true
}
