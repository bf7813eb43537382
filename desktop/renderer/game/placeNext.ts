import {
  COFFEE_AIR,
  clearGap,
  dimensions,
  type ObstacleKind,
  START_SPEED,
  speedAt,
  WIDTH,
} from './field'
import { COFFEE_HINT, type Run } from './Run'

/** Where an obstacle enters, out of sight. */
const ENTRANCE = WIDTH + 12
/** Seconds until what enters meets the robot, at the speed of the start. */
const ARRIVAL = 638 / START_SPEED

/** Each kind comes for certain once it may come, and from then on by chance. */
const FROM: Record<ObstacleKind, number> = { squiggle: 0, cable: 0, books: 12, bee: 26, email: 40 }
const KINDS = Object.keys(FROM) as ObstacleKind[]

const DEBUTS = [
  { kind: 'email', flag: 'introducedEmail', hint: 'Supervisor email ahead: hold ↓ to duck' },
  { kind: 'bee', flag: 'introducedBee', hint: 'Bee ahead: hold ↓ to duck' },
  { kind: 'books', flag: 'introducedBook', hint: undefined },
] as const

/** Brings the next obstacle, and now and then a cup of coffee behind it. */
export function placeNext(run: Run, random: () => number): void {
  const kind = nextKind(run, random)
  run.count++
  run.lastKind = kind
  const size = dimensions[kind]
  run.obstacles.push({ kind, x: ENTRANCE, ...size, scored: false })
  run.distanceToNext = size.width + clearGap(speedAt(run.age + ARRIVAL), random()) + 28
  placeCoffee(run, size.width, random)
}

function nextKind(run: Run, random: () => number): ObstacleKind {
  if (run.count === 0) return 'squiggle'
  const debut = DEBUTS.find(({ kind, flag }) => run.age >= FROM[kind] && !run[flag])
  if (debut) {
    run[debut.flag] = true
    run.hint = debut.hint ?? run.hint
    return debut.kind
  }
  const pool = KINDS.filter((kind) => run.age >= FROM[kind] && kind !== run.lastKind)
  return pool[Math.floor(random() * pool.length) % pool.length] ?? 'squiggle'
}

const MOST_CUPS = 2
/** Free way on both sides of a cup. */
const MARGIN = 36

function placeCoffee(run: Run, obstacleWidth: number, random: () => number): void {
  if (run.age < 8 || run.pickups.length >= MOST_CUPS || random() >= 0.45) return
  const start = ENTRANCE + obstacleWidth + MARGIN
  const length = ENTRANCE + run.distanceToNext - MARGIN - dimensions.coffee.width - start
  if (length < 24) return
  const lift = random() < 0.5 ? 0 : COFFEE_AIR
  run.pickups.push({ x: start + length * (0.3 + 0.4 * random()), lift, taken: false, popup: 0 })
  if (!run.introducedCoffee) run.hint = COFFEE_HINT
  run.introducedCoffee = true
}
