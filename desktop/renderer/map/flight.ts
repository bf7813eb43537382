import type { MapBody } from './MapBody'
import type { MapPoint } from './MapGraph'

/** How long bodies fly to their new places, in milliseconds. */
const UNFOLD_MS = 450

interface Moment extends MapPoint {
  scale: number
}

/** By id, from where to where. */
export type Flight = ReadonlyMap<string, { from: Moment; to: Moment }>

/** The way of everybody from where they are to where they are at home, if somebody has to move at all. */
export function flightOf(bodies: readonly MapBody[]): Flight | undefined {
  const flight = new Map(
    bodies.map(({ id, x, y, homeX, homeY, scale = 1, retiring }) => [
      id,
      { from: { x, y, scale }, to: { x: homeX, y: homeY, scale: retiring ? 0 : 1 } },
    ]),
  )
  const moves = [...flight.values()].some(
    ({ from, to }) =>
      from.scale !== 1 ||
      to.scale !== 1 ||
      Math.abs(to.x - from.x) > 0.1 ||
      Math.abs(to.y - from.y) > 0.1,
  )
  return moves ? flight : undefined
}

/** Puts everybody where they are after some milliseconds, and answers whether the flight goes on. */
export function fly(bodies: readonly MapBody[], flight: Flight, elapsed: number): boolean {
  const part = Math.min(1, elapsed / UNFOLD_MS)
  const progress = 1 - (1 - part) ** 3
  for (const body of bodies) {
    const way = flight.get(body.id)
    if (!way) continue
    const between = (axis: keyof Moment) =>
      way.from[axis] + (way.to[axis] - way.from[axis]) * progress
    body.x = between('x')
    body.y = between('y')
    body.scale = Math.max(0, between('scale'))
    body.vx = 0
    body.vy = 0
  }
  return part < 1
}

/** Ends a flight for those who stay: places half-way are nobody's choice. */
export function land(bodies: readonly MapBody[]): MapBody[] {
  return bodies
    .filter(({ retiring }) => !retiring)
    .map((body) => Object.assign(body, { x: body.homeX, y: body.homeY, vx: 0, vy: 0, scale: 1 }))
}
