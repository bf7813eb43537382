import { MAP_BUBBLE_GAP, type MapBody, mapBodyRadius } from './MapBody'
import type { MapPoint } from './MapGraph'

const RAYS = 64

/** World pixels that a way out is first looked for in. */
const NEAR = 600

/** Moves a body the shortest way to where it touches no other. Bodies count as circles. */
export function clearIncomingSpace(body: MapBody, others: readonly MapBody[]): void {
  const room = mapBodyRadius(body) + MAP_BUBBLE_GAP
  for (let within = NEAR; ; within *= 2) {
    const near = others.filter((other) => {
      const reach = within + room + mapBodyRadius(other)
      return Math.abs(other.x - body.x) < reach && Math.abs(other.y - body.y) < reach
    })
    const way = shortestWay(
      near.map((other) => ({
        dx: other.x - body.x,
        dy: other.y - body.y,
        reach: room + mapBodyRadius(other),
      })),
    )
    // A longer way might end in somebody who wasn't looked at.
    if (Math.hypot(way.x, way.y) > within && near.length < others.length) continue
    body.x += way.x
    body.y += way.y
    return
  }
}

interface Obstacle {
  /** Its centre, as seen from the body. */
  dx: number
  dy: number
  /** How far the two centres have to be apart. */
  reach: number
}

function shortestWay(obstacles: readonly Obstacle[]): MapPoint {
  if (obstacles.every(({ dx, dy, reach }) => Math.hypot(dx, dy) >= reach - 0.005)) {
    return { x: 0, y: 0 }
  }
  let best = { x: 0, y: 0, distance: Number.POSITIVE_INFINITY }
  for (let ray = 0; ray < RAYS; ray++) {
    const angle = (ray / RAYS) * 2 * Math.PI
    const [x, y] = [Math.cos(angle), Math.sin(angle)]
    const distance = freeDistance(obstacles, x, y)
    if (distance < best.distance) best = { x: x * distance, y: y * distance, distance }
  }
  return best
}

/** How far it is along a direction to the first place between the obstacles. */
function freeDistance(obstacles: readonly Obstacle[], x: number, y: number): number {
  const blocked: [start: number, end: number][] = []
  for (const { dx, dy, reach } of obstacles) {
    const along = dx * x + dy * y
    const half = Math.sqrt((reach + 0.01) ** 2 - (dx * y - dy * x) ** 2)
    if (along + half >= 0) blocked.push([along - half, along + half])
  }
  let free = 0
  for (const [start, end] of blocked.sort(([one], [other]) => one - other)) {
    if (start > free) break
    free = Math.max(free, end + 0.01)
  }
  return free
}
