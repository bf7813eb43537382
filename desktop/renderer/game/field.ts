import { clamp } from '../../shared/plain/clamp'

// The play field in pixels, x to the right and y downwards; speeds are pixels a second.
export const WIDTH = 720
export const HEIGHT = 224
export const GROUND = 195
/** The left edge of the robot's picture; it is the world that moves. */
export const ROBOT_X = 82

export const START_SPEED = 140
export const MAX_SPEED = 285
export const GRAVITY = 920

export type ObstacleKind = 'squiggle' | 'cable' | 'books' | 'bee' | 'email'

interface Size {
  width: number
  height: number
}

export const dimensions: Record<ObstacleKind | 'coffee', Size> = {
  squiggle: { width: 56, height: 8 },
  cable: { width: 46, height: 21 },
  books: { width: 45, height: 26 },
  bee: { width: 60, height: 56 },
  email: { width: 64, height: 60 },
  coffee: { width: 26, height: 32 },
}

export interface RunnerObstacle extends Size {
  kind: ObstacleKind
  /** Its left edge. */
  x: number
  /** It was passed, and has counted. */
  scored: boolean
}

/** The height of a cup in the air. */
export const COFFEE_AIR = 140

export interface RunnerPickup {
  x: number
  /** How high above the ground it stands. */
  lift: number
  taken: boolean
  /** Seconds left of its flight once it is taken. */
  popup: number
}

/** What can touch. */
export interface Box {
  left: number
  right: number
  top: number
  bottom: number
}

export const touches = (one: Box, other: Box): boolean =>
  one.right > other.left &&
  one.left < other.right &&
  one.bottom > other.top &&
  one.top < other.bottom

/** `y` is the height above the ground, negative in the air. */
export const robotBox = (y: number, ducks: boolean): Box => ({
  left: ROBOT_X + 15,
  right: ROBOT_X + 38,
  top: GROUND + (ducks ? -38 : y - 65),
  bottom: GROUND + y - 5,
})

const HEIGHTS: Record<ObstacleKind, [top: number, bottom: number]> = {
  squiggle: [187, GROUND],
  cable: [179, GROUND],
  books: [174, GROUND],
  bee: [123, 149],
  email: [108, 149],
}

export function obstacleBox({ kind, x, width }: RunnerObstacle): Box {
  const [top, bottom] = HEIGHTS[kind]
  return { left: x + 6, right: x + width - 6, top, bottom }
}

export function pickupBox({ x, lift }: RunnerPickup): Box {
  const { width, height } = dimensions.coffee
  return { left: x + 4, right: x + width - 4, top: GROUND - lift - height, bottom: GROUND - lift }
}

/** Even for six seconds, then smoothly up to the highest at 81. */
export function speedAt(age: number): number {
  const t = clamp((age - 6) / 75, 0, 1)
  return START_SPEED + (MAX_SPEED - START_SPEED) * t * t * (3 - 2 * t)
}

/** The free way between two obstacles: more seconds of it while the world is slow. */
export function clearGap(speed: number, chance: number): number {
  const intensity = clamp((speed - START_SPEED) / (MAX_SPEED - START_SPEED), 0, 1)
  return speed * (2.2 - 0.85 * intensity + 0.4 * clamp(chance, 0, 1))
}
