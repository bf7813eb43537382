/*
 * Paints one frame of the game from the engine's state, which it only reads. The canvas is wiped
 * and filled from back to front: land, cups, obstacles, robot, score. Positions follow from
 * distance, age and the seconds left of an effect, so nothing is remembered between frames. Where
 * less motion is wished for, scenery and poses hold still, while obstacles and robot still stand
 * where the engine has them. A helper that changes the opacity sets it back to 1, because the next
 * one relies on that.
 */
import { dimensions, GROUND, HEIGHT, ROBOT_X, type RunnerObstacle, WIDTH } from './field'
import type { Sprites } from './loadSprites'
import type { RunnerEngine } from './RunnerEngine'

interface RunnerPalette {
  ground: string
}

export const DEFAULT_PALETTE: RunnerPalette = { ground: '#b7c2ac' }

const CLOUDS = [
  { picture: 'cloudSmall', origin: 210, y: 30, pace: 0.1 },
  { picture: 'cloudLong', origin: 570, y: 56, pace: 0.16 },
  { picture: 'cloudSmall', origin: 870, y: 20, pace: 0.12 },
] as const

/**
 * Scattered by arithmetic and not by chance, so the ground looks the same every time: for k = 2
 * the origin is 194 + 18 = 212 and the length 4 + 5 = 9.
 */
const MARKS = Array.from({ length: 16 }, (_, k) => ({
  origin: (97 * k + ((31 * k * k) % 53)) % 800,
  length: 4 + ((7 * k) % 9),
}))

const STRIDE = ['runPassing', 'runExtended', 'runPushOff', 'runExtended'] as const
const WINGS = ['beeUp', 'beeBank', 'beeDown', 'beeBank'] as const

/** Seconds after the collision at which the robot tips over, and at which it lies. */
const TIP = 0.22
const FALLEN = 0.58

interface Scene {
  context: CanvasRenderingContext2D
  engine: RunnerEngine
  sprites: Sprites
  /** Less motion is wished for. */
  still: boolean
}

/** Paints the game as it stands. */
export function drawRunner(
  context: CanvasRenderingContext2D,
  engine: RunnerEngine,
  sprites: Sprites,
  still: boolean,
  palette: RunnerPalette,
): void {
  const scene = { context, engine, sprites, still }
  context.clearRect(0, 0, WIDTH, HEIGHT)
  context.imageSmoothingEnabled = false
  drawLand(scene, palette)
  drawCups(scene)
  for (const obstacle of engine.obstacles) drawObstacle(scene, obstacle)
  drawRobot(scene)
  drawScore(scene)
}

/** Where something that comes round again stands by now. */
const around = (place: number, length: number) => ((place % length) + length) % length

function drawLand({ context, engine, sprites, still }: Scene, { ground }: RunnerPalette): void {
  const distance = still ? 0 : engine.distance
  context.globalAlpha = 0.42
  for (const { picture, origin, y, pace } of CLOUDS) {
    // The loop is 940 pixels long and starts at -130, so a cloud comes back beyond the right edge.
    // With origin 210 and pace 0.1 at distance 2200, -10 wraps to 930 and x is 800.
    const x = around(origin - distance * pace, WIDTH + 220) - 130
    context.drawImage(sprites[picture], Math.round(x), y)
  }
  context.fillStyle = ground
  context.globalAlpha = 1
  context.fillRect(20, GROUND + 1, WIDTH - 40, 1)
  context.globalAlpha = 0.55
  for (const { origin, length } of MARKS) {
    const x = around(origin - distance, 800) - 40
    if (x > 20 && x + length < WIDTH - 20) context.fillRect(Math.round(x), 200, length, 1)
  }
  context.globalAlpha = 1
}

function drawCups({ context, engine, sprites, still }: Scene): void {
  for (const { x, lift, taken, popup } of engine.pickups) {
    const top = GROUND - lift - dimensions.coffee.height
    if (!taken) {
      const bob = still ? 0 : Math.round(2 * Math.sin(4 * engine.age + x / 40))
      context.drawImage(sprites.coffee, Math.round(x), top + bob)
    } else if (popup > 0 && !still) {
      // With 0.6 seconds left the cup is still in its place; with 0.15 left it is 18 pixels higher
      // and half faded.
      context.globalAlpha = Math.min(1, popup / 0.3)
      context.drawImage(sprites.coffee, Math.round(x), Math.round(top - 40 * (0.6 - popup)))
      context.globalAlpha = 1
    }
  }
}

/**
 * These hang in the air at a fixed height. The others stand on the ground, as books do with their
 * top at 195 - 26 = 169.
 */
const TOPS: Partial<Record<RunnerObstacle['kind'], number>> = { bee: 99, email: 91 }

function drawObstacle({ context, engine, sprites, still }: Scene, obstacle: RunnerObstacle): void {
  const { kind, x, width, height } = obstacle
  const wings = still ? 0 : Math.floor(12 * engine.age) % WINGS.length
  const picture = kind === 'bee' ? (WINGS[wings] ?? 'beeUp') : kind
  const top = TOPS[kind] ?? GROUND - height
  context.drawImage(sprites[picture], Math.round(x), top, width, height)
}

function drawRobot({ context, engine, sprites, still }: Scene): void {
  const lost = engine.phase === 'losing' || engine.phase === 'over'
  const picture = sprites[lost ? fallingPose(engine, still) : runningPose(engine, still)]
  const fall = still ? 0 : Math.max(0, 1 - engine.lossTime / FALLEN)
  // A robot that was hit in the air sinks to the ground within 0.58 seconds: with y at -60, the
  // offset after 0.29 seconds is -30.
  const offset = lost ? engine.y * fall : engine.y
  context.drawImage(picture, ROBOT_X, Math.round(GROUND + offset - picture.height))
}

function fallingPose({ phase, lossTime }: RunnerEngine, still: boolean) {
  if (still || phase === 'over' || lossTime >= FALLEN) return 'dazed'
  return lossTime >= TIP ? 'tip' : 'hit'
}

function runningPose({ y, duck, age, distance }: RunnerEngine, still: boolean) {
  // The order decides: in the air ducking doesn't show, and the greeting is seen only before any
  // time has passed.
  if (y < 0) return 'jump'
  if (duck) return 'duck'
  if (age === 0) return 'runGreeting'
  return STRIDE[still ? 0 : Math.floor(distance / 16) % STRIDE.length] ?? 'runPassing'
}

function drawScore({ context, engine, sprites, still }: Scene): void {
  const { popup, phase, y } = engine
  if (popup <= 0 || still || phase !== 'running') return
  context.globalAlpha = Math.min(1, popup * 3)
  context.drawImage(sprites.score, 86, Math.round(GROUND + y - 105 - 20 * (0.65 - popup)))
  context.globalAlpha = 1
}
