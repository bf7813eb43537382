import type { MapNode, MapPoint } from '../../../map/MapGraph'

/** By its upper left corner. */
export interface Box {
  x: number
  y: number
  width: number
  height: number
}

export const boxAt = ({ width, height }: Pick<MapNode, 'width' | 'height'>, at: MapPoint): Box => ({
  x: at.x - width / 2,
  y: at.y - height / 2,
  width,
  height,
})

export const centreOf = ({ x, y, width, height }: Box): MapPoint => ({
  x: x + width / 2,
  y: y + height / 2,
})

/** The room between two boxes along one axis; below 0 where they share some. */
export const between = (
  start: number,
  length: number,
  other: number,
  otherLength: number,
): number => Math.max(other - start - length, start - other - otherLength)

/** Whether two boxes come nearer to each other than this on both axes. */
export const overlaps = (one: Box, other: Box, apart = 0): boolean =>
  between(one.x, one.width, other.x, other.width) < apart &&
  between(one.y, one.height, other.y, other.height) < apart

export function overlapArea(one: Box, other: Box): number {
  const width = Math.min(one.x + one.width, other.x + other.width) - Math.max(one.x, other.x)
  const height = Math.min(one.y + one.height, other.y + other.height) - Math.max(one.y, other.y)
  return width > 0 && height > 0 ? width * height : 0
}

export const grown = ({ x, y, width, height }: Box, by: number): Box => ({
  x: x - by,
  y: y - by,
  width: width + 2 * by,
  height: height + 2 * by,
})

/** What holds all of them. */
export function around(boxes: readonly Box[]): Box {
  const x = Math.min(...boxes.map((box) => box.x))
  const y = Math.min(...boxes.map((box) => box.y))
  return {
    x,
    y,
    width: Math.max(...boxes.map((box) => box.x + box.width)) - x,
    height: Math.max(...boxes.map((box) => box.y + box.height)) - y,
  }
}
