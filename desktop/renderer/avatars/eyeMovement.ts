/**
 * Works out whether eyes follow a pointer, how far the pupils turn, and how they ease there.
 * Nothing is kept here: the caller holds the current offset and passes the elapsed time. A target
 * lies within MAX_OFFSET of the centre in steps of QUANTUM, while an eased offset falls between
 * steps until it is quantised.
 */
export type Point = { x: number; y: number }
export type Offset = { dx: number; dy: number }

/** When a token's eyes follow the pointer. */
export type EyeMode = 'hover' | 'near' | 'anywhere' | 'off'

const NEAR_RADIUS_PX = 96
/** Distance from which the eyes turn as far as they can. */
const SATURATION_PX = 40
const MAX_OFFSET = 0.5
const QUANTUM = 0.25
const EASE_TAU_MS = 30

export const AHEAD: Offset = { dx: 0, dy: 0 }

export const rectCentre = ({ left, right, top, bottom }: DOMRectReadOnly): Point => ({
  x: (left + right) / 2,
  y: (top + bottom) / 2,
})

export const isPointInRect = ({ x, y }: Point, rect: DOMRectReadOnly): boolean =>
  x >= rect.left && x <= rect.right && y >= rect.top && y <= rect.bottom

export const isWithinRadius = (point: Point, centre: Point, radius: number): boolean =>
  Math.hypot(point.x - centre.x, point.y - centre.y) <= radius

export function isTrackingActive(
  pointer: Point | undefined,
  surface: DOMRectReadOnly,
  mode: EyeMode,
  centre: Point,
): boolean {
  if (!pointer) return false
  if (mode === 'anywhere' || isPointInRect(pointer, surface)) return true
  return mode === 'near' && isWithinRadius(pointer, centre, NEAR_RADIUS_PX)
}

/**
 * Halves round up, also below zero: 0.125 becomes 0.25, but -0.125 becomes 0.
 */
const quantise = (value: number): number => Math.floor(value / QUANTUM + 0.5) * QUANTUM

export const quantised = ({ dx, dy }: Offset): Offset => ({ dx: quantise(dx), dy: quantise(dy) })

/** Where eyes turn that look from their centre to the pointer. */
export function pupilOffset(centre: Point, pointer: Point): Offset {
  const [x, y] = [pointer.x - centre.x, pointer.y - centre.y]
  const distance = Math.hypot(x, y)
  // Without this, a pointer exactly on the centre would divide zero by zero and give NaN.
  if (distance === 0) return AHEAD
  // 20 px away gives 0.25; from 40 px on it stays 0.5.
  const length = Math.min(distance / SATURATION_PX, 1) * MAX_OFFSET
  return quantised({ dx: (x / distance) * length, dy: (y / distance) * length })
}

export function easeTowards(offset: Offset, target: Offset, milliseconds: number): Offset {
  // Exponential, so many short frames end where one long one would. After 30 ms about 63% of the
  // way is done; negative time moves nothing.
  const share = 1 - Math.exp(-Math.max(0, milliseconds) / EASE_TAU_MS)
  return {
    dx: offset.dx + (target.dx - offset.dx) * share,
    dy: offset.dy + (target.dy - offset.dy) * share,
  }
}
