import { advanceMapLinkedDrag, LONGEST } from '../advanceMapLinkedDrag'
import { createMapLinkedDrag, type MapLinkedDrag } from '../createMapLinkedDrag'
import {
  catchUpInDrag,
  commitMapLinkedDrag,
  SETTLE_MS,
  settleMapLinkedDrag,
} from '../endMapLinkedDrag'
import { settle } from '../MapBody'
import type { MapPoint } from '../MapGraph'
import type { MapScene } from './MapScene'

/** World pixels in a frame, below which a group is quiet. */
const QUIET = 0.1
const QUIET_FRAMES = 8

/** Milliseconds in which whoever follows a node gets there. */
const FOLLOWING = 1000

/** A node in hand, with all that it pulls along, until they have come to rest. */
export class LinkedDragging {
  readonly drag: MapLinkedDrag
  private quiet = 0
  /** Milliseconds that the others have had to follow. */
  private followed = 0
  private sinceRelease: number | undefined

  constructor(
    private readonly scene: MapScene,
    id: string,
  ) {
    this.drag = createMapLinkedDrag(scene.staying, scene.links, id, scene.drift?.byId)
    scene.drag = this.drag
  }

  get isReleased(): boolean {
    return this.sinceRelease !== undefined
  }

  move({ x, y }: MapPoint): void {
    const node = this.drag.byId.get(this.drag.grabbedId)
    if (!node) return
    node.x += x
    node.y += y
    this.quiet = 0
    this.followed = 0
  }

  release(): void {
    const node = this.drag.byId.get(this.drag.grabbedId)
    if (node) node.held = false
    this.sinceRelease = 0
    this.quiet = 0
    this.followed = 0
  }

  /** Goes on by some milliseconds; false once all are quiet, for as long as nobody moves them. */
  goOn(milliseconds: number): boolean {
    const moved = advanceMapLinkedDrag(this.drag, milliseconds / 1000)
    this.quiet = moved < QUIET ? this.quiet + 1 : 0
    this.followed += Math.min(milliseconds, 1000 * LONGEST)
    if (this.sinceRelease !== undefined) this.sinceRelease += milliseconds
    return this.quiet < QUIET_FRAMES && (this.sinceRelease ?? 0) < SETTLE_MS
  }

  /** The node stays where it is by now, with all that follows it, or where it would have come to rest. */
  finish({ relax = false } = {}): void {
    // Whoever has had the time and isn't there is kept away by somebody, and must not leap over them.
    const hadTime = this.quiet >= QUIET_FRAMES || this.followed >= FOLLOWING
    if (relax) settleMapLinkedDrag(this.drag)
    else if (!this.isReleased || !hadTime) catchUpInDrag(this.drag)
    commitMapLinkedDrag(this.drag, this.scene.bodies)
    this.scene.drag = undefined
    for (const body of this.scene.staying) settle(body)
    this.scene.rebaseDrift()
  }
}
