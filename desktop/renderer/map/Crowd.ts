import { exitDistance, wayApart } from './exitDistance'
import {
  type BodyShape,
  MAP_BUBBLE_GAP,
  type MapBody,
  mapBodyRadius,
  mapBodyShape,
} from './MapBody'
import type { MapPoint } from './MapGraph'
import { nearBodies } from './nearBodies'

/** The largest shift, in pixels, after which nobody gets far in the next pass. */
const CALM = 5

/**
 * Many bodies at once, with their places and speeds in lists of numbers, through which it is much faster to go
 * again and again. The bodies themselves change when the crowd is asked to `write`.
 */
export class Crowd {
  readonly x: Float64Array
  readonly y: Float64Array
  readonly vx: Float64Array
  readonly vy: Float64Array
  private readonly shapes
  /** Half the side of the square that a body and its part of the gap are in. */
  private readonly room: Float64Array
  private readonly lookAround
  private lastShift = Number.POSITIVE_INFINITY

  /** With a clearance, the bodies take that much more room from side to side. */
  constructor(
    private readonly bodies: readonly MapBody[],
    clearance = 0,
  ) {
    this.shapes = bodies.map(({ width, height, scale }) =>
      mapBodyShape({ width: width + clearance, height: height + clearance, scale }),
    )
    this.room = Float64Array.from(
      bodies,
      (body) => mapBodyRadius(body) + (clearance + MAP_BUBBLE_GAP) / 2,
    )
    this.x = Float64Array.from(bodies, ({ x }) => x)
    this.y = Float64Array.from(bodies, ({ y }) => y)
    this.vx = Float64Array.from(bodies, ({ vx }) => vx)
    this.vy = Float64Array.from(bodies, ({ vy }) => vy)
    this.lookAround = nearBodies(this.x, this.y, this.room)
  }

  /** Takes over where the bodies are now. */
  read(): void {
    this.bodies.forEach((body, at) => {
      this.x[at] = body.x
      this.y[at] = body.y
      this.vx[at] = body.vx
      this.vy[at] = body.vy
    })
  }

  write(): void {
    this.bodies.forEach((body, at) => {
      body.x = this.x[at] as number
      body.y = this.y[at] as number
      body.vx = this.vx[at] as number
      body.vy = this.vy[at] as number
    })
  }

  /** Pushes everybody apart, until nothing overlaps or the passes are used up. Answers the largest single shift. */
  separate(passes: number): number {
    let largest = 0
    for (let done = 0; done < passes; done++) {
      this.lastShift = this.pass()
      if (this.lastShift === 0) break
      largest = Math.max(largest, this.lastShift)
    }
    return largest
  }

  private pass(): number {
    const { x, y, room } = this
    const near = this.lookAround(this.lastShift > CALM)
    let largest = 0
    for (let one = 0; one < near.length; one++) {
      for (const other of near[one] as readonly number[]) {
        const reach = (room[one] as number) + (room[other] as number)
        const dx = (x[other] as number) - (x[one] as number)
        const dy = (y[other] as number) - (y[one] as number)
        if (Math.abs(dx) >= reach || Math.abs(dy) >= reach) continue
        largest = Math.max(largest, this.part(one, other, dx, dy))
      }
    }
    return largest
  }
  /** Moves two bodies off each other, and takes from their speeds what brings them together. */
  private part(one: number, other: number, dx: number, dy: number): number {
    const [body, otherBody] = [this.bodies[one] as MapBody, this.bodies[other] as MapBody]
    const [shape, otherShape] = [this.shapes[one] as BodyShape, this.shapes[other] as BodyShape]
    const minimum = shape.r + otherShape.r + MAP_BUBBLE_GAP
    const reachX = shape.hx + otherShape.hx
    const reachY = shape.hy + otherShape.hy
    const gapX = Math.max(0, Math.abs(dx) - reachX)
    const gapY = Math.max(0, Math.abs(dy) - reachY)
    const distance = Math.sqrt(gapX * gapX + gapY * gapY)
    if (distance >= minimum - 0.005 || (body.held && otherBody.held)) return 0

    let way = { x: (Math.sign(dx) * gapX) / distance, y: (Math.sign(dy) * gapY) / distance }
    let amount = minimum - distance + 0.01
    if (distance <= 0.00001) {
      way = wayApart(body, otherBody, dx, dy)
      const exit = exitDistance(Math.abs(way.x), Math.abs(way.y), reachX, reachY, minimum)
      amount = exit - Math.hypot(dx, dy) + 0.01
    }
    const shift = amount * (body.held || otherBody.held ? 1 : 0.5)
    const speed = (at: number) => (this.vx[at] as number) * way.x + (this.vy[at] as number) * way.y
    const closing = (Math.min(0, speed(other) - speed(one)) * shift) / amount
    if (!body.held) this.push(one, way, -shift, closing)
    if (!otherBody.held) this.push(other, way, shift, -closing)
    return shift
  }

  private push(at: number, way: MapPoint, shift: number, speed: number): void {
    this.x[at] = (this.x[at] as number) + way.x * shift
    this.y[at] = (this.y[at] as number) + way.y * shift
    this.vx[at] = (this.vx[at] as number) + way.x * speed
    this.vy[at] = (this.vy[at] as number) + way.y * speed
  }
}
