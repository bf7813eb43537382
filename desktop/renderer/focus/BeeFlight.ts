import { clamp } from '../../shared/plain/clamp'
import type { Point, WorldLayout } from './worldLayout'

/** `complete` from the moment a session has run its full time. */
export type WorldPhase = 'idle' | 'running' | 'paused' | 'complete'

/** How the bee looks: at rest, or her wings in flight. */
export type BeePose = 'bee' | 'beeUp' | 'beeDown'

const WING_MS = 120
const HOVER_WING_MS = 170
const BOB_MS = 620
const SETTLE_MS = 1800
const DWELL_MIN_MS = 1000
const DWELL_SPREAD_MS = 2000
/** Pixels a second. */
const SPEED_MIN = 40
const SPEED_SPREAD = 30
const HOMING_SPEED = 110
const RETARGET_CHANCE = 0.18
const SHORTEST_LEG_MS = 420
/** No frame comes this late while the page is shown: the clock had stopped. */
const STOPPED_MS = 400

interface FlightLeg {
  from: Point
  to: Point
  start: number
  duration: number
  /** When she changes her mind on the way; 0 for never. */
  retargetAt: number
}

/** What surrounds the bee while she flies. */
interface BeeWorld {
  layout: WorldLayout
  /** Share of the session that has passed: late in it she is drawn home more often. */
  fraction: number
  /** When the session was completed; 0 while it isn't. */
  completedAt: number
}

const easeInOut = (u: number): number => (u < 0.5 ? 2 * u * u : 1 - (2 - 2 * u) ** 2 / 2)
const wings = (now: number, beat: number): BeePose =>
  Math.floor(now / beat) % 2 === 1 ? 'beeUp' : 'beeDown'

/** One bee's way through the world, frame by frame. It outlives pauses, a hidden page and a new size. */
export class BeeFlight {
  facing: 1 | -1 = -1
  #leg: FlightLeg | undefined
  #dwellUntil = 0
  #last = 0
  #target = -1
  /** The completion that she has set out home for. */
  #homewardSince = 0

  constructor(public position: Point) {}

  /** After the world has got another size. */
  stayInside({ width, groundY, cell }: WorldLayout): void {
    const inside = ({ x, y }: Point): Point => ({
      x: clamp(x, 2 * cell, width - 2 * cell),
      y: clamp(y, 2 * cell, groundY),
    })
    this.position = inside(this.position)
    if (!this.#leg) return
    this.#leg.from = inside(this.#leg.from)
    this.#leg.to = inside(this.#leg.to)
  }

  /** Moves her on to a moment; answers how she looks then, and where to show her. */
  step(now: number, world: BeeWorld): { pose: BeePose; shownAt: Point } {
    this.#skipStandstill(now)
    const { completedAt, layout } = world
    if (completedAt && completedAt !== this.#homewardSince) {
      this.#startLeg(now, layout.perch, HOMING_SPEED, false)
    }
    this.#homewardSince = completedAt
    if (completedAt && now - completedAt >= SETTLE_MS) {
      this.#leg = undefined
      return { pose: 'bee', shownAt: this.position }
    }
    const pose = wings(now, this.#leg ? WING_MS : HOVER_WING_MS)
    if (this.#leg) this.#follow(this.#leg, now, world)
    else if (!completedAt && now >= this.#dwellUntil) this.#wander(now, world)
    const { x, y } = this.position
    return { pose, shownAt: { x, y: y + Math.sin(now / BOB_MS) * 0.5 * layout.cell } }
  }

  /** What was planned is as far ahead as before the clock stopped. */
  #skipStandstill(now: number): void {
    const gap = this.#last ? now - this.#last : 0
    this.#last = now
    if (gap <= STOPPED_MS) return
    this.#dwellUntil += gap
    if (!this.#leg) return
    this.#leg.start += gap
    if (this.#leg.retargetAt) this.#leg.retargetAt += gap
  }

  #follow({ from, to, start, duration, retargetAt }: FlightLeg, now: number, world: BeeWorld) {
    const u = Math.min(1, (now - start) / duration)
    const way = easeInOut(u)
    this.position = { x: from.x + (to.x - from.x) * way, y: from.y + (to.y - from.y) * way }
    if (u === 1) {
      this.#leg = undefined
      this.#dwellUntil = now + DWELL_MIN_MS + Math.random() * DWELL_SPREAD_MS
    } else if (retargetAt && now >= retargetAt) {
      this.#wander(now, world)
    }
  }

  #wander(now: number, { layout, fraction }: BeeWorld): void {
    this.#target = pickTarget(layout.waypoints.length, this.#target, fraction)
    const { x, y } = layout.waypoints[this.#target] ?? layout.home
    const astray = () => (Math.random() * 4 - 2) * layout.cell
    const speed = SPEED_MIN + Math.random() * SPEED_SPREAD
    this.#startLeg(now, { x: x + astray(), y: y + astray() }, speed, true)
  }

  #startLeg(now: number, to: Point, speed: number, mayChangeMind: boolean): void {
    const from = this.position
    const distance = Math.hypot(to.x - from.x, to.y - from.y)
    const duration = Math.max(SHORTEST_LEG_MS, (distance / speed) * 1000)
    const changes = mayChangeMind && Math.random() < RETARGET_CHANCE
    const retargetAt = changes ? now + duration * (0.4 + 0.3 * Math.random()) : 0
    this.facing = to.x >= from.x ? 1 : -1
    this.#leg = { from, to, start: now, duration, retargetAt }
  }
}

/** The next of several waypoints, the last of which is home. Never the same twice in a row. */
export function pickTarget(waypoints: number, current: number, fraction: number): number {
  const home = waypoints - 1
  const picked = Math.random() < 0.12 + 0.25 * fraction ? home : Math.floor(Math.random() * home)
  return picked === current ? (picked + 1) % waypoints : picked
}
