export interface Point {
  x: number
  y: number
}

export const POINT_COUNT = 12

/** The directions of the outline's points: the first to the right, then clockwise on the screen. */
export const ANGLES = Array.from({ length: POINT_COUNT }, (_, i) => (i / POINT_COUNT) * 2 * Math.PI)

/** A value of a ring, whose last neighbours its first. */
export const around = (ring: readonly number[], i: number): number => ring.at(i % ring.length) ?? 0

const REST_ASYMMETRY_SEED = 1592597259
const REST_ASYMMETRY_AMOUNT = 0.055

/** Numbers from 0 to just under 1, the same ones for the same seed. */
function mulberry32(seed: number): () => number {
  let state = seed
  return () => {
    state = (state + 1831565813) | 0
    let mixed = Math.imul(state ^ (state >>> 15), state | 1)
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61)
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
}

/** Radii around 1, a little lopsided: nothing soft is quite round. */
function buildRestAsymmetry(): number[] {
  const draw = mulberry32(REST_ASYMMETRY_SEED)
  const raw = ANGLES.map(() => 2 * draw() - 1)
  return raw.map((value, i) => {
    const smoothed = (around(raw, i - 1) + 2 * value + around(raw, i + 1)) / 4
    return 1 + Math.round(smoothed * REST_ASYMMETRY_AMOUNT * 1000) / 1000
  })
}

export const REST_ASYMMETRY: readonly number[] = buildRestAsymmetry()

export function polygonArea(points: readonly Point[]): number {
  const twice = points.reduce((sum, { x, y }, i) => {
    const next = points[(i + 1) % points.length] ?? { x, y }
    return sum + x * next.y - next.x * y
  }, 0)
  return Math.abs(twice) / 2
}

/** Points at these radii from the middle, in the directions of the outline. */
export const pointsAt = (radii: readonly number[], radius: number): Point[] =>
  ANGLES.map((angle, i) => {
    const reach = radius * around(radii, i)
    return { x: reach * Math.cos(angle), y: reach * Math.sin(angle) }
  })

/** What the resting outline of radius 1 covers. */
export const REST_AREA_UNIT = polygonArea(pointsAt(REST_ASYMMETRY, 1))
