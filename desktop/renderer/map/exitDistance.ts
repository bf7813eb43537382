import { hashText } from '../../shared/plain/hashText'
import type { MapBody } from './MapBody'
import type { MapPoint } from './MapGraph'

/** The direction from one body to another that it covers, the same one each time. */
export function wayApart(one: MapBody, other: MapBody, dx: number, dy: number): MapPoint {
  const offsets = [
    [dx, dy],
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
