import { clamp } from '../../../shared/plain/clamp'
import type { MapLinkedDrag } from '../createMapLinkedDrag'
import { type Flight, flightOf, fly } from '../flight'
import type { MapBody } from '../MapBody'
import type { MapPlaces, MapPoint } from '../MapGraph'
import type { Layout } from '../planLayout'
import { separateMapBodies } from '../separateMapBodies'
import { stepMap } from '../stepMap'
import { Frames } from './Frames'
import { LinkedDragging } from './LinkedDragging'
import { MapScene } from './MapScene'
import { MapView } from './MapView'

/** World pixels in a frame, below which nobody moves to speak of. */
const QUIET = 0.06
/** In a row, until bodies that pull at each other are at rest. */
const QUIET_FRAMES = 16
const MOST_FRAMES = 420
/** In a frame; a crowded map goes on with the next one. */
const PASSES = 12

/** Milliseconds of a frame at 60 in a second. */
const FRAME = 16.67

interface MotionEvents {
  moved(): void
  /** Nobody is on the way any more; those that were leaving are gone. */
  landed(): void
  /** Every place is one that can be kept. */
  rested(): void
}

/** Moves the map: from one arrangement to the next, after the hand that drags a node, and to rest. */
export class MapMotion {
  readonly scene = new MapScene()
  readonly view = new MapView()
  /** By wish, nothing moves but what a hand moves. */
  isStill = false
  /** By a hand on a node, or by something that is dragged over the map. */
  isHeld = false
  /** How often everything has come to rest. */
  rests = 0
  private flight: { ways: Flight; elapsed: number } | undefined
  private dragging: LinkedDragging | undefined
  /** Bodies don't pull at each other any more. */
  private isStable = true
  private isAtRest = true
  private quiet = 0
  private count = 0
  private readonly frames = new Frames((milliseconds) => this.step(milliseconds))

  constructor(private readonly tell: MotionEvents) {}

  get isRunning(): boolean {
    return this.frames.isRunning
  }

  get isFlying(): boolean {
    return this.flight !== undefined
  }

  /** Everybody where they belong: on a flight, where it leads. */
  get resting(): readonly MapBody[] {
    const { staying } = this.scene
    if (!this.flight) return staying
    return staying.map((body) => ({ ...body, x: body.homeX, y: body.homeY, scale: 1 }))
  }

  get places(): MapPlaces {
    return Object.fromEntries(
      this.resting.map(({ id, x, y, parent }) => [id, { x, y, ...(parent && { parent }) }]),
    )
  }

  /** Another layout begins. */
  arrange({ bodies, flight, isStable }: Pick<Layout, 'bodies' | 'flight' | 'isStable'>): void {
    this.scene.bodies = bodies
    this.scene.drift = undefined
    this.isStable = isStable
    this.begin(flight)
  }

  /** Goes on until everything rests. */
  wake(): void {
    this.quiet = 0
    this.count = 0
    const followsHand = this.dragging && !this.dragging.isReleased
    if (this.isStill && !followsHand) this.finish()
    else if (!this.isHeld || followsHand) this.frames.start()
  }

  stop(): void {
    this.frames.stop()
  }

  /** Brings everything to rest at once. */
  finish(): void {
    this.stop()
    this.endDragging({ relax: this.isStill })
    if (this.flight) this.land()
    this.view.arrive()
    this.comeToRest()
    this.tell.moved()
  }

  /** Ends every movement but the hand's: whatever was on its way is there, but for the node in hand. */
  hold(id?: string): void {
    this.stop()
    this.endDragging()
    this.view.rest()
    const inHand = this.scene.find(id)
    const place = inHand && { x: inHand.x, y: inHand.y }
    if (this.flight) this.land()
    else if (!this.isAtRest) this.scene.settle(...(id ? [id] : []))
    this.isStable = true
    this.isHeld = true
    if (inHand) Object.assign(inHand, place, { held: true })
    this.tell.moved()
  }

  /** A node in hand moves, with all that it pulls along. */
  drag(id: string, by: MapPoint): MapLinkedDrag {
    this.dragging ??= new LinkedDragging(this.scene, id)
    this.dragging.move(by)
    this.wake()
    return this.dragging.drag
  }

  /** A node in hand moves alone. */
  carry(id: string, { x, y }: MapPoint): void {
    const body = this.scene.find(id)
    if (!body) return
    body.x += x
    body.y += y
    this.tell.moved()
  }

  /** What was dragged comes to rest by itself. */
  release(): void {
    if (this.dragging) {
      this.isHeld = false
      this.dragging.release()
      this.wake()
    } else this.letGo()
  }

  /** Everything stays where the hand has left it, and makes room for the fixed ones. */
  letGo(...fixed: string[]): void {
    this.endDragging()
    this.scene.settle(...fixed)
    this.goHome()
  }

  /** Bodies go to where a change puts them. What it finds is where they belong, not where they are on their way there. */
  rearrange(change: () => void, ...fixed: string[]): void {
    const starts = this.scene.bodies.map(({ x, y }) => ({ x, y }))
    if (this.flight)
      for (const body of this.scene.bodies) Object.assign(body, { x: body.homeX, y: body.homeY })
    change()
    this.scene.settle(...fixed)
    for (const [at, body] of this.scene.bodies.entries()) Object.assign(body, starts[at])
    this.goHome()
  }

  /** Whatever the hand has moved goes back to where it was. */
  takeBack(): void {
    this.scene.leaveDrag()
    this.dragging = undefined
    this.goHome()
  }

  /** After a press that moved nothing, too: the node may have been caught on its way. */
  goHome(): void {
    this.isHeld = false
    for (const body of this.scene.bodies) body.held = false
    this.begin(flightOf(this.scene.bodies))
  }

  endDragging(how?: { relax: boolean }): void {
    if (!this.dragging) return
    this.dragging.finish(how)
    this.dragging = undefined
    this.isAtRest = false
  }

  private begin(ways: Flight | undefined): void {
    this.flight = ways && { ways, elapsed: 0 }
    this.isAtRest = false
    this.wake()
  }

  private land(): void {
    this.flight = undefined
    this.scene.land()
    this.tell.landed()
  }

  private step(milliseconds: number): boolean {
    const frames = clamp(milliseconds / FRAME, 0.2, 1.5)
    const isMoving = this.dragging
      ? this.dragging.goOn(milliseconds)
      : this.arrangeFurther(milliseconds, frames)
    const isGliding = this.view.glide(frames)
    if (!isMoving && !isGliding && !this.isHeld) this.comeToRest()
    this.tell.moved()
    return isMoving || isGliding
  }

  private arrangeFurther(milliseconds: number, frames: number): boolean {
    if (this.isAtRest) return false
    const { scene, flight } = this
    if (flight) {
      flight.elapsed += milliseconds
      if (fly(scene.bodies, flight.ways, flight.elapsed)) return true
      this.land()
    }
    const speed = this.isStable ? 0 : stepMap(scene.staying, scene.links, frames)
    const shift = separateMapBodies(scene.staying, PASSES)
    this.quiet = Math.max(speed, shift) < QUIET ? this.quiet + 1 : 0
    this.count += 1
    return this.quiet < (this.isStable ? 1 : QUIET_FRAMES) && this.count < MOST_FRAMES
  }

  private comeToRest(): void {
    this.endDragging()
    if (this.isAtRest) return
    this.scene.settle()
    this.isStable = true
    this.isAtRest = true
    this.rests++
    this.tell.rested()
  }
}
