import type { MapNode, MapPoint } from './MapGraph'

/** A node of the map as something that moves and takes room. */
export interface MapBody extends MapNode {
  /** Where it rests. */
  homeX: number
  homeY: number
  vx: number
  vy: number
  /** How large it is shown, for bodies that come or go; else 1. */
  scale?: number
  /** Stays where it is, whatever pushes or pulls. */
  held?: boolean
  /** Flies out of the map: nothing makes room for it. */
  retiring?: boolean
}

/** All points within `r` of a rectangle that reaches `hx` to each side and `hy` up and down. */
export interface BodyShape {
  r: number
  hx: number
  hy: number
}

/** What a body's outline follows from. */
export interface BodySize {
  width: number
  height: number
  scale?: number
}

/** World pixels that stay free between any two bodies. */
export const MAP_BUBBLE_GAP = 16

/** Of the smaller side of a card. */
export const MAP_CARD_CORNER = 12 / 88

/** Of the circle around a body, where its outline would be too exact. */
export const mapBodyRadius = ({ width, height, scale = 1 }: BodySize): number =>
  (Math.max(width, height) / 2) * scale

export function mapBodyShape({ width, height, scale = 1 }: BodySize): BodyShape {
  const [w, h] = [width * scale, height * scale]
  if (Math.abs(w - h) < 0.001) return { r: w / 2, hx: 0, hy: 0 }
  const r = Math.min(w, h) * MAP_CARD_CORNER
  return { r, hx: w / 2 - r, hy: h / 2 - r }
}

/** World pixels between two outlines whose centres are this far apart; below 0 where they overlap. */
export const spaceBetween = (one: BodyShape, other: BodyShape, dx: number, dy: number): number =>
  Math.hypot(
    Math.max(0, Math.abs(dx) - one.hx - other.hx),
    Math.max(0, Math.abs(dy) - one.hy - other.hy),
  ) -
  one.r -
  other.r

export const restingBody = (node: MapNode, { x, y }: MapPoint = node): MapBody => ({
  ...node,
  x,
  y,
  homeX: x,
  homeY: y,
  vx: 0,
  vy: 0,
  scale: 1,
  held: false,
})

/** Lets a body rest where it is. */
export function settle(body: MapBody): void {
  body.homeX = body.x
  body.homeY = body.y
  body.vx = 0
  body.vy = 0
}
