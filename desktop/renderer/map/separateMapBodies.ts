import { hashText } from '../../shared/plain/hashText'
import { type BodyShape, MAP_BUBBLE_GAP, type MapBody, mapBodyShape } from './MapBody'
import type { MapPoint } from './MapGraph'
import { nearBodies, passesFor } from './nearBodies'

/** Pushes bodies apart until nothing overlaps, and answers the largest single shift. */
export const separateMapBodies = (
  bodies: readonly MapBody[],
  passes = passesFor(bodies.length),
): number => separator(bodies)(passes)

/** The same for bodies that are separated again and again while they keep their sizes. */
export function separator(bodies: readonly MapBody[]): (passes: number) => number {
  const shapes = bodies.map(mapBodyShape)
  const lookAround = nearBodies(bodies, shapes)

  function pass(): number {
    let largest = 0
    lookAround().forEach((later, index) => {
      for (const other of later) {
        const shift = part(
          bodies[index] as MapBody,
          bodies[other] as MapBody,
          shapes[index] as BodyShape,
          shapes[other] as BodyShape,
        )
        if (shift > largest) largest = shift
      }
    })
    return largest
  }

  return (passes) => {
    let largest = 0
    for (let done = 0; done < passes; done++) {
      const shift = pass()
      if (shift === 0) break
      largest = Math.max(largest, shift)
    }
    return largest
  }
}

/** Moves two bodies off each other, and takes from their speed what brings them together. */
function part(one: MapBody, other: MapBody, shape: BodyShape, otherShape: BodyShape): number {
  if (one.held && other.held) return 0
  const minimum = shape.r + otherShape.r + MAP_BUBBLE_GAP
  const [reachX, reachY] = [shape.hx + otherShape.hx, shape.hy + otherShape.hy]
  const [dx, dy] = [other.x - one.x, other.y - one.y]
  const [gapX, gapY] = [Math.max(0, Math.abs(dx) - reachX), Math.max(0, Math.abs(dy) - reachY)]
  const clear = minimum - 0.005
  if (gapX >= clear || gapY >= clear) return 0
  const distance = Math.sqrt(gapX * gapX + gapY * gapY)
  if (distance >= clear) return 0

  let way: MapPoint
  let amount: number
  if (distance > 0.00001) {
    way = { x: (Math.sign(dx) * gapX) / distance, y: (Math.sign(dy) * gapY) / distance }
    amount = minimum - distance + 0.01
  } else {
    way = wayApart(one, other)
    const exit = exitDistance(Math.abs(way.x), Math.abs(way.y), reachX, reachY, minimum)
    amount = exit - Math.hypot(dx, dy) + 0.01
  }
  const share = one.held || other.held ? 1 : 0.5
  const closing = (other.vx - one.vx) * way.x + (other.vy - one.vy) * way.y
  push(one, way, -amount * share, Math.min(0, closing) * share)
  push(other, way, amount * share, -Math.min(0, closing) * share)
  return amount * share
}

function push(body: MapBody, way: MapPoint, shift: number, speed: number): void {
  if (body.held) return
  body.x += way.x * shift
  body.y += way.y * shift
  body.vx += way.x * speed
  body.vy += way.y * speed
}

/** The direction from one body to another that it covers, the same one each time. */
function wayApart(one: MapBody, other: MapBody): MapPoint {
  const offsets = [
    [other.x - one.x, other.y - one.y],
    [other.homeX - one.homeX, other.homeY - one.homeY],
  ] as const
  for (const [x, y] of offsets) {
    const length = Math.hypot(x, y)
    if (length >= 0.00001) return { x: x / length, y: y / length }
  }
  const angle = (hashText(`${one.id}:${other.id}`) / 2 ** 32) * 2 * Math.PI
  return { x: Math.cos(angle), y: Math.sin(angle) }
}

/**
 * How far it is from the centre of a rectangle, along a direction to the lower right, until everything within
 * `minimum` of the rectangle is left behind. `rx` and `ry` are half its sides.
 */
export function exitDistance(
  ax: number,
  ay: number,
  rx: number,
  ry: number,
  minimum: number,
): number {
  const ways: number[] = []
  const throughSide = ax > 1e-9 ? (rx + minimum) / ax : Number.NaN
  if (throughSide * ay <= ry + 1e-9) ways.push(throughSide)
  const throughFoot = ay > 1e-9 ? (ry + minimum) / ay : Number.NaN
  if (throughFoot * ax <= rx + 1e-9) ways.push(throughFoot)
  const along = ax * rx + ay * ry
  const root = along ** 2 - (rx ** 2 + ry ** 2 - minimum ** 2)
  const throughCorner = along + Math.sqrt(root)
  if (throughCorner * ax >= rx - 1e-9 && throughCorner * ay >= ry - 1e-9) ways.push(throughCorner)
  return ways.length ? Math.min(...ways) : Math.hypot(rx, ry) + minimum
}
