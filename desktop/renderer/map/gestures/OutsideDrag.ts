/*
 * Follows a drag from elsewhere through its over, leave and drop events. The first `over` that the
 * host has a use for holds the motion and marks the stage, and `end` undoes both. A drop isn't
 * carried out here but joins the stage's queue, behind earlier ones.
 */
import type { DragEvent } from 'react'
import type { MapNode } from '../MapGraph'
import type { MapStage } from '../stage/MapStage'

/** Something from elsewhere on the screen is dragged over the map. Only personal themes can take it. */
export class OutsideDrag {
  private isOver = false

  constructor(private readonly stage: MapStage) {}

  readonly over = (event: DragEvent<HTMLElement>): void => {
    const { stage } = this
    if (!stage.host.dropOnNode) return
    // The browser repeats this event while the drag stays over the map, but the hold must be taken
    // once.
    if (!this.isOver) {
      this.isOver = true
      stage.set({ isDraggedOver: true })
      stage.motion.hold()
    }
    const node = this.takerOf(event)
    // The browser allows a drop only where this default is prevented.
    if (node) event.preventDefault()
    event.dataTransfer.dropEffect = node ? 'move' : 'none'
    stage.markTarget(node?.id)
    const { clientX: x, clientY: y } = event
    stage.say(node && stage.host.dropText?.(node), { x, y })
  }

  readonly leave = ({ currentTarget, relatedTarget }: DragEvent<HTMLElement>): void => {
    // Passing between elements within the map also fires a leave, with the one entered as
    // `relatedTarget`.
    const isInside = relatedTarget instanceof Node && currentTarget.contains(relatedTarget)
    if (!isInside) this.end()
  }

  readonly drop = (event: DragEvent<HTMLElement>): void => {
    const node = this.takerOf(event)
    this.end(node?.id)
    if (!node) return
    event.preventDefault()
    const { clientX: x, clientY: y, dataTransfer } = event
    // Read now, since the browser closes the data after the event and the queue may run later.
    const data = new Map(dataTransfer.types.map((type) => [type, dataTransfer.getData(type)]))
    this.stage.drops.add((host) => host.dropOnNode?.(node, { x, y, data }))
  }

  /** However it ends, here or elsewhere. */
  readonly end = (fixed?: string): void => {
    // A second call, as after a drop, changes nothing.
    if (!this.isOver) return
    this.isOver = false
    const { stage } = this
    stage.set({ isDraggedOver: false })
    stage.markTarget(undefined)
    stage.say(undefined)
    stage.motion.letGo(...(fixed ? [fixed] : []))
  }

  private takerOf(event: DragEvent): MapNode | undefined {
    const { host } = this.stage
    const node = this.stage.nodeIn(event.target)
    const takes = node?.kind === 'pet' && host.dropOnNode && host.canDropOnNode?.(node, event)
    return takes ? node : undefined
  }
}
