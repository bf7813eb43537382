import {
  type BodyShape,
  MAP_BUBBLE_GAP,
  type MapBody,
  mapBodyRadius,
  mapBodyShape,
  spaceBetween,
} from './MapBody'
import type { MapLink, MapPoint } from './MapGraph'
import { bodiesAround } from './nearBodies'

/** Of what a link is too long or too short, in each step. */
const PULL = 0.04
/** What is left of the speed after each step. */
const GLIDE = 0.6

interface Pull extends MapPoint {
  links: number
}

type IsFree = (index: number, x: number, y: number) => boolean

/**
 * Lets the links of a map draw their ends together, or push them apart, and answers the longest way that a body
 * went. With `dt`, in frames, nobody moves where another body is in the way, so that the map comes to rest;
 * without it, bodies that look for their place pass through the others.
 */
export function stepMap(
  bodies: readonly MapBody[],
  links: readonly MapLink[],
  dt?: number,
): number {
  const pulls = linkPulls(bodies, links)
  const isFree: IsFree = dt === undefined ? () => true : freePlaces(bodies)
  let longest = 0
  bodies.forEach((body, index) => {
    if (body.held) return
    const { x, y, links } = pulls.get(body.id) as Pull
    body.vx = (body.vx + x / Math.max(1, links)) * GLIDE
    body.vy = (body.vy + y / Math.max(1, links)) * GLIDE
    const [stepX, stepY] = [body.vx * (dt ?? 1), body.vy * (dt ?? 1)]
    if (!isFree(index, body.x + stepX, body.y + stepY)) {
      body.vx = 0
      body.vy = 0
      return
    }
    body.x += stepX
    body.y += stepY
    longest = Math.max(longest, Math.hypot(stepX, stepY))
  })
  return longest
}

function linkPulls(bodies: readonly MapBody[], links: readonly MapLink[]): Map<string, Pull> {
  const byId = new Map(bodies.map((body) => [body.id, body]))
  const pulls = new Map(bodies.map(({ id }) => [id, { x: 0, y: 0, links: 0 }]))
  for (const { source, target, length } of links) {
    const [upper, lower] = [byId.get(source), byId.get(target)]
    const [upperPull, lowerPull] = [pulls.get(source), pulls.get(target)]
    if (!upper || !lower || !upperPull || !lowerPull) continue
    const [dx, dy] = [lower.x - upper.x, lower.y - upper.y]
    const distance = Math.max(1, Math.hypot(dx, dy))
    const rest = Math.max(length, mapBodyRadius(upper) + mapBodyRadius(lower) + MAP_BUBBLE_GAP)
    const pull = ((distance - rest) * PULL) / distance
    upperPull.x += dx * pull
    upperPull.y += dy * pull
    upperPull.links++
    lowerPull.x -= dx * pull
    lowerPull.y -= dy * pull
    lowerPull.links++
  }
  return pulls
}

/** Whether a body could stand at a place without touching another one, as they all stand now. */
function freePlaces(bodies: readonly MapBody[]): IsFree {
  const shapes = bodies.map(mapBodyShape)
  const around = bodiesAround(
    Float64Array.from(bodies, ({ x }) => x),
    Float64Array.from(bodies, ({ y }) => y),
    Float64Array.from(bodies, (body) => mapBodyRadius(body) + MAP_BUBBLE_GAP / 2),
  )
  return (index, x, y) => {
    const shape = shapes[index] as BodyShape
    return !around[index]?.some((at) => {
      const [other, otherShape] = [bodies[at] as MapBody, shapes[at] as BodyShape]
      return spaceBetween(shape, otherShape, other.x - x, other.y - y) < MAP_BUBBLE_GAP - 0.005
    })
  }
}
