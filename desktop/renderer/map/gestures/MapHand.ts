import type { MouseEvent, PointerEvent } from 'react'
import type { MapNode } from '../MapGraph'
import type { MapStage } from '../stage/MapStage'
import { arrangeNode } from './arrangeNode'
import type { Gesture, PointerPlace } from './Gesture'
import { linkNodes } from './linkNodes'
import { panMap } from './panMap'

/** Window pixels that a press may tremble and still be one. */
const TREMBLE = 4

/** Whatever else can be pressed on the map keeps its presses. */
const PRESSABLE =
  '[data-map-node], [data-map-viewport], [data-map-link-label], button, a, input, select, textarea'

interface Press {
  pointerId: number
  viewport: HTMLElement
  node: MapNode | undefined
  last: PointerPlace
  /** From when it moves. */
  gesture?: Gesture
}

/** The one pointer that works on the map. A second finger waits until the first is gone. */
export class MapHand {
  private press: Press | undefined
  /** A drag ends with a click on what was dragged, and nobody means it. */
  private swallowsClick = false

  constructor(private readonly stage: MapStage) {
    stage.hand = { letGo: () => this.letGo(), takeUp: () => this.takeUp() }
  }

  readonly down = (event: PointerEvent<HTMLElement>): void => {
    const { stage } = this
    const { pointerId, button, ctrlKey, target, currentTarget } = event
    if (this.press || button !== 0 || (ctrlKey && stage.host.claims)) return
    // Also for what keeps its presses: a drag that was taken away had no click.
    this.swallowsClick = false
    const pressed = target instanceof Element && target.closest(PRESSABLE)
    if (!pressed) return
    const node = stage.node(pressed.getAttribute('data-map-node'))
    if (!node && pressed !== currentTarget) return
    this.press = { pointerId, viewport: currentTarget, node, last: placeOf(event) }
    pressed.setPointerCapture(pointerId)
    if (node) stage.motion.hold(node.id)
    else stage.view.rest()
  }

  readonly move = (event: PointerEvent<HTMLElement>): void => {
    const { press } = this
    if (press?.pointerId !== event.pointerId) return
    const pointer = placeOf(event)
    const by = { x: pointer.x - press.last.x, y: pointer.y - press.last.y }
    if (!press.gesture && Math.hypot(by.x, by.y) <= TREMBLE) return
    press.gesture ??= this.begin(press)
    press.last = pointer
    press.gesture.move(by, pointer)
  }

  readonly up = (event: PointerEvent<HTMLElement>): void => {
    const { press } = this
    if (press?.pointerId !== event.pointerId) return
    this.end()
    if (press.gesture) press.gesture.drop(placeOf(event))
    else if (press.node) this.stage.motion.goHome()
  }

  /** Ends a drag without what its drop would do; false when there is none. */
  readonly cancel = (): boolean => {
    const { press } = this
    if (!press) return false
    this.end()
    if (press.gesture) press.gesture.cancel()
    else if (press.node) this.stage.motion.goHome()
    return true
  }

  /** While the map is laid out anew, nothing is in hand. */
  private letGo(): void {
    const { press } = this
    if (press?.gesture) press.gesture.cancel()
    else if (press?.node) this.stage.motion.goHome()
  }

  /** The drag goes on where the pointer is, unless its node is gone. */
  private takeUp(): void {
    const { press, stage } = this
    if (!press?.node) return
    press.node = stage.node(press.node.id)
    if (!press.node) {
      this.end()
      return
    }
    stage.motion.hold(press.node.id)
    if (!press.gesture) return
    press.gesture = this.begin(press)
    press.gesture.move({ x: 0, y: 0 }, press.last)
  }

  /** The pointer was taken away. */
  readonly lose = ({ pointerId, target, currentTarget, type }: PointerEvent<HTMLElement>): void => {
    // A press that begins to move passes from the node to the map.
    if (type === 'lostpointercapture' && target !== currentTarget) return
    if (this.press?.pointerId === pointerId) this.cancel()
  }

  readonly click = (event: MouseEvent): void => {
    const isByPointer = event.detail > 0
    if (this.swallowsClick && isByPointer) event.stopPropagation()
    this.swallowsClick = false
  }

  readonly changeKeys = ({ key, type }: KeyboardEvent): void => {
    if (key === 'Alt') this.press?.gesture?.changeKeys?.(type === 'keydown')
  }

  private begin({ pointerId, viewport, node }: Press): Gesture {
    const { stage } = this
    // The node may be gone before the pointer is up.
    viewport.setPointerCapture(pointerId)
    stage.dismissGestureHint()
    if (!node) return panMap(stage)
    stage.arrangement.forgetEarlier()
    return canLink(stage, node) ? linkNodes(stage, node) : arrangeNode(stage, node)
  }

  private end(): void {
    this.swallowsClick = this.press?.gesture !== undefined
    this.press = undefined
  }
}

const placeOf = ({ clientX: x, clientY: y, altKey: alt }: PointerEvent): PointerPlace => ({
  x,
  y,
  alt,
})

const canLink = ({ host, nodes }: MapStage, source: MapNode): boolean =>
  nodes.some((node) => node.id !== source.id && host.canLinkNodes?.(source, node))
