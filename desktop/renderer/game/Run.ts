import { type ObstacleKind, type RunnerObstacle, type RunnerPickup, START_SPEED } from './field'

export const DEFAULT_HINT = 'Tap ↑ to hop, hold ↑ to jump · Hold ↓ to duck'
export const COFFEE_HINT = 'Coffee ahead: worth 50'

/** What begins anew with every run. */
export class Run {
  score = 0
  newBest = false
  hint = DEFAULT_HINT
  milestone = 0
  /** Seconds of running. */
  age = 0
  distance = 0
  speed = START_SPEED
  /** The robot's height, negative in the air, and how fast that changes. */
  y = 0
  vy = 0
  duck = false
  jumpBuffer = 0
  obstacles: RunnerObstacle[] = []
  pickups: RunnerPickup[] = []
  /** Seconds left of what is shown above the robot after a pass. */
  popup = 0
  /** Seconds since the collision. */
  lossTime = 0
  distanceToNext = START_SPEED * 1.8
  introducedBook = false
  introducedBee = false
  introducedEmail = false
  introducedCoffee = false
  /** Obstacles placed so far. */
  count = 0
  lastKind: ObstacleKind | undefined
}
