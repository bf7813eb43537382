import { clamp } from '../../../shared/plain/clamp'
import type { BlobShape } from './blobShape'
import { type Point, pointsAt, polygonArea, REST_AREA_UNIT } from './restOutline'

const AREA_SCALE_LIMIT = 0.45

interface ShapeOutline {
  /** In pixels from the blob's middle. */
  points: Point[]
  verticalScale: number
  halfWidth: number
  halfHeight: number
}

/** The outline as it is drawn: pressed together it grows taller, so that it covers what it did. */
export function shapeOutline({ r }: BlobShape, radius: number): ShapeOutline {
  const points = pointsAt(r, radius)
  const area = polygonArea(points)
  const verticalScale = clamp(
    area > 0.000001 ? (REST_AREA_UNIT * radius ** 2) / area : 1,
    1 - AREA_SCALE_LIMIT,
    1 + AREA_SCALE_LIMIT,
  )
  for (const point of points) point.y *= verticalScale
  return {
    points,
    verticalScale,
    halfWidth: Math.max(...points.map(({ x }) => Math.abs(x))),
    halfHeight: Math.max(...points.map(({ y }) => Math.abs(y))),
  }
}

/** The text of a smooth closed path through the points, moved by a centre. */
export function shapePath(points: readonly Point[], cx = 0, cy = 0): string {
  const [first] = points
  if (!first) return ''
  const at = (i: number) => points.at(i % points.length) ?? first
  const place = (x: number, y: number) => `${short(x + cx)} ${short(y + cy)}`
  const curves = points.map((from, i) => {
    const [before, to, after] = [at(i - 1), at(i + 1), at(i + 2)]
    const leaving = place(from.x + (to.x - before.x) / 6, from.y + (to.y - before.y) / 6)
    const arriving = place(to.x - (after.x - from.x) / 6, to.y - (after.y - from.y) / 6)
    return `C ${leaving} ${arriving} ${place(to.x, to.y)}`
  })
  return `M ${place(first.x, first.y)} ${curves.join(' ')} Z`
}

/** Two decimals at most. Adding 0 makes a zero of a negative one. */
const short = (value: number): string => String(Math.round(value * 100) / 100 + 0)
