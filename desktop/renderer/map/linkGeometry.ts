import { clamp } from '../../shared/plain/clamp'
import type { BodySize } from './MapBody'
import type { MapPoint } from './MapGraph'

/** A body as it is shown. */
export interface ShownBody extends MapPoint, BodySize {}

export interface Chip {
  width: number
  height: number
}

/** A quadratic curve: from start to end, drawn towards the control point. */
interface MapCurve {
  start: MapPoint
  control: MapPoint
  end: MapPoint
}

interface LinkLabelPlace extends MapPoint {
  /** How much of the link shows between its two ends. */
  gap: number
  fits: boolean
}

/** What the label of a straight link takes at most. */
export const LINK_LABEL_CHIP: Chip = { width: 96, height: 24 }

/** Pixels between a body and its links. */
const CLEARANCE = 3

/** How far a body's edge is from its centre, along a direction of length 1. */
export function mapLinkEdgeReach(
  { width, height, scale = 1 }: BodySize,
  dx: number,
  dy: number,
): number {
  const [halfWidth, halfHeight] = [(Math.abs(width) * scale) / 2, (Math.abs(height) * scale) / 2]
  if (Math.abs(halfWidth - halfHeight) < 0.5) return halfWidth
  return Math.min(
    halfWidth / Math.max(1e-6, Math.abs(dx)),
    halfHeight / Math.max(1e-6, Math.abs(dy)),
  )
}

/** How long a chip is along a direction. */
export const mapLinkLabelSpan = ({ width, height }: Chip, dx: number, dy: number): number =>
  Math.abs(dx * width) + Math.abs(dy * height)

/** The ends of a straight link, just outside both bodies; neither goes beyond the middle. */
export function straightLink(
  a: ShownBody,
  b: ShownBody,
  clearance = CLEARANCE,
): { start: MapPoint; end: MapPoint; gap: number } {
  const distance = Math.hypot(b.x - a.x, b.y - a.y)
  if (distance <= 1e-6) return { start: a, end: b, gap: 0 }
  const [dx, dy] = [(b.x - a.x) / distance, (b.y - a.y) / distance]
  const from = Math.min(distance / 2, mapLinkEdgeReach(a, dx, dy) + clearance)
  const to = Math.min(distance / 2, mapLinkEdgeReach(b, dx, dy) + clearance)
  return {
    start: { x: a.x + dx * from, y: a.y + dy * from },
    end: { x: b.x - dx * to, y: b.y - dy * to },
    gap: Math.max(0, distance - from - to),
  }
}

/** A point of a straight link; `share` is 0 at its start and 1 at its end. */
export const alongLink = (
  { start, end }: Pick<MapCurve, 'start' | 'end'>,
  share: number,
): MapPoint => ({
  x: start.x + (end.x - start.x) * share,
  y: start.y + (end.y - start.y) * share,
})

/** A label stands in the middle of what shows of its link. */
export function mapLinkLabelPlacement(
  a: ShownBody,
  b: ShownBody,
  chip: Chip = { width: 0, height: 0 },
  clearance = CLEARANCE,
): LinkLabelPlace {
  const link = straightLink(a, b, clearance)
  const { gap } = link
  const distance = Math.hypot(b.x - a.x, b.y - a.y)
  return {
    ...alongLink(link, 0.5),
    gap,
    fits:
      distance > 1e-6 &&
      gap >= mapLinkLabelSpan(chip, (b.x - a.x) / distance, (b.y - a.y) / distance),
  }
}

/** A link that leans to one side: a positive lean takes a link to the right downwards. */
export function mapCurve(
  a: ShownBody,
  b: ShownBody,
  lean: number,
  clearance = CLEARANCE,
): MapCurve {
  const control = {
    x: (a.x + b.x) / 2 - (b.y - a.y) * lean,
    y: (a.y + b.y) / 2 + (b.x - a.x) * lean,
  }
  const leave = (body: ShownBody): MapPoint => {
    const [x, y] = [control.x - body.x, control.y - body.y]
    const length = Math.max(1e-6, Math.hypot(x, y))
    const reach = mapLinkEdgeReach(body, x / length, y / length) + clearance
    return { x: body.x + (x / length) * reach, y: body.y + (y / length) * reach }
  }
  return { start: leave(a), control, end: leave(b) }
}

export function mapCurvePoint({ start, control, end }: MapCurve, t: number): MapPoint {
  const along = (from: number, towards: number, to: number) =>
    (1 - t) ** 2 * from + 2 * (1 - t) * t * towards + t ** 2 * to
  return {
    x: along(start.x, control.x, end.x),
    y: along(start.y, control.y, end.y),
  }
}

/** Where a label can stand: from the middle of its link outwards. */
export const SPOTS = [0.5, 0.42, 0.58, 0.34, 0.66, 0.26, 0.74, 0.18, 0.82]

/** Where on a curve a label covers the least of the bodies. */
export function mapCurveLabelSpot(
  curve: MapCurve,
  chip: Chip,
  bodies: readonly ShownBody[],
): MapPoint {
  let best = { spot: mapCurvePoint(curve, 0.5), covered: Number.POSITIVE_INFINITY }
  for (const t of SPOTS) {
    const spot = mapCurvePoint(curve, t)
    const covered = bodies.reduce((sum, body) => sum + overlap(spot, chip, body), 0)
    if (covered < best.covered - 1) best = { spot, covered }
    if (best.covered < 1) break
  }
  return best.spot
}

function overlap(spot: MapPoint, chip: Chip, { x, y, width, height }: ShownBody): number {
  const along = (distance: number, one: number, other: number) =>
    clamp((one + other) / 2 - Math.abs(distance), 0, Math.min(one, other))
  return along(spot.x - x, chip.width, width) * along(spot.y - y, chip.height, height)
}
