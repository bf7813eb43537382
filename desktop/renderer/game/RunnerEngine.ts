/*
 * Holds the state of a game and moves it on by tick: first the robot, then perhaps a new obstacle,
 * then obstacles and cups, which are tested against the robot as they move. The player's calls
 * change speed, duck or jump buffer between ticks. A run goes from idle or over to running, from
 * there to paused and back, or through losing to over; nothing leads out of finished. The best
 * score outlasts a run, while the fields of Run are renewed at each start.
 */
import { clamp } from '../../shared/plain/clamp'
import {
  type Box,
  dimensions,
  GRAVITY,
  obstacleBox,
  pickupBox,
  robotBox,
  speedAt,
  touches,
} from './field'
import { placeNext } from './placeNext'
import { COFFEE_HINT, DEFAULT_HINT, Run } from './Run'

/**
 * Speeds in pixels a second. Up is negative: a jump starts at -420, letting go limits it to -300,
 * and ducking in the air makes it at least 560 downwards.
 */
const TAKE_OFF = 420
const HOP = 300
const FAST_FALL = 560
/** Seconds for which a jump pressed in the air is remembered. */
const JUMP_BUFFER = 0.14

const OBSTACLE_SCORE = 100
const COFFEE_SCORE = 50

/**
 * After a stall of a whole second the game moves on by 0.05 s, so nothing leaps through the robot
 * untested.
 */
const LARGEST_STEP = 0.05
const LOSS_TIME = 1.05
const MOST_OBSTACLES = 3
/** Where what has gone by is forgotten. */
const EXIT = -90

export type RunnerPhase = 'idle' | 'running' | 'paused' | 'losing' | 'over' | 'finished'
export type RunnerCue = 'jump' | 'score' | 'coffee' | 'hit'

/**
 * Positions aren't part of it, so most ticks have nothing to publish.
 */
export interface RunnerView {
  phase: RunnerPhase
  score: number
  best: number
  /** This run beat the best score there was. */
  newBest: boolean
  hint: string
  /** Thousands of points. */
  milestone: number
}

/** The rules of the game. It draws, plays and stores nothing, and tells of each change. */
export class RunnerEngine extends Run {
  phase: RunnerPhase = 'idle'
  previousBest: number

  constructor(
    public best = 0,
    private readonly random: () => number = Math.random,
    private readonly changed: (view: RunnerView) => void = () => undefined,
    private readonly cue: (name: RunnerCue) => void = () => undefined,
  ) {
    super()
    this.previousBest = best
  }

  publish(): void {
    const { phase, score, best, newBest, hint, milestone } = this
    this.changed({ phase, score, best, newBest, hint, milestone })
  }

  start(): void {
    // A paused game must be resumed, and a finished one can't be started again.
    if (this.phase !== 'idle' && this.phase !== 'over') return
    Object.assign(this, new Run())
    this.previousBest = this.best
    this.enter('running')
  }

  pause(): void {
    this.letGo()
    if (this.phase === 'running') this.enter('paused')
    else if (this.phase === 'losing') this.enter('over')
  }

  resume(): void {
    if (this.phase === 'paused') this.enter('running')
  }

  /** Ends the game for good, whatever it is doing. */
  finish(): void {
    this.letGo()
    this.best = Math.max(this.best, this.score)
    this.enter('finished')
  }

  jump(): void {
    if (this.phase !== 'running') return
    // The exact comparison holds because landing sets y to 0 itself.
    if (this.y === 0) this.takeOff()
    else this.jumpBuffer = JUMP_BUFFER
  }

  /** Let go early, a jump becomes a hop. */
  release(): void {
    // At -400 the speed becomes -300; at -200, or when already falling, it stays as it is.
    if (this.phase === 'running') this.vy = Math.max(this.vy, -HOP)
  }

  setDuck(held: boolean): void {
    this.duck = held && this.phase === 'running'
    if (this.duck && this.y < 0) this.vy = Math.max(this.vy, FAST_FALL)
  }

  tick(elapsed: number): void {
    const seconds = clamp(elapsed, 0, LARGEST_STEP)
    if (this.phase === 'losing') {
      this.lossTime += seconds
      if (this.lossTime >= LOSS_TIME) this.enter('over')
    }
    if (this.phase !== 'running') return
    this.age += seconds
    this.speed = speedAt(this.age)
    const way = this.speed * seconds
    this.distance += way
    this.moveRobot(seconds)
    this.popup = Math.max(0, this.popup - seconds)
    this.distanceToNext -= way
    // With three obstacles about, the distance goes on falling below zero, and the next one is
    // placed as soon as there is room.
    if (this.distanceToNext <= 0 && this.obstacles.length < MOST_OBSTACLES) {
      const { hint } = this
      placeNext(this, this.random)
      if (this.hint !== hint) this.publish()
    }
    // The ducked box counts on the ground alone; in the air a duck only speeds the fall.
    const robot = robotBox(this.y, this.duck && this.y === 0)
    // After a touch the cups are left alone, so a lost run can't score any more.
    if (this.passObstacles(robot, way)) this.passCups(robot, way, seconds)
  }

  private enter(phase: RunnerPhase): void {
    this.phase = phase
    this.publish()
  }

  /**
   * Neither a held duck nor a remembered jump may act after a pause.
   */
  private letGo(): void {
    this.duck = false
    this.jumpBuffer = 0
  }

  private takeOff(): void {
    this.vy = -TAKE_OFF
    this.jumpBuffer = 0
    this.cue('jump')
  }

  private moveRobot(seconds: number): void {
    this.jumpBuffer = Math.max(0, this.jumpBuffer - seconds)
    this.vy += GRAVITY * seconds
    this.y += this.vy * seconds
    // On the ground gravity pushes y past 0 in each tick and it is set back here, so standing
    // needs no case of its own.
    if (this.y < 0) return
    this.y = 0
    this.vy = 0
    if (this.jumpBuffer > 0) this.takeOff()
  }

  /** Whether the way is still free. */
  private passObstacles(robot: Box, way: number): boolean {
    for (const obstacle of this.obstacles) {
      obstacle.x -= way
      if (touches(robot, obstacleBox(obstacle))) {
        this.lose()
        return false
      }
      if (obstacle.scored || obstacle.x + obstacle.width >= robot.left) continue
      obstacle.scored = true
      this.popup = 0.65
      // Changed before the score is added, because addScore publishes the hint along with it.
      if (obstacle.kind === 'bee' || obstacle.kind === 'email') this.hint = DEFAULT_HINT
      this.addScore(OBSTACLE_SCORE, 'score')
    }
    // Obstacles leave in the order they came, so looking at the first is enough. It is removed
    // after the loop, which would otherwise skip one.
    if (this.obstacles[0] && this.obstacles[0].x < EXIT) this.obstacles.shift()
    return true
  }

  private passCups(robot: Box, way: number, seconds: number): void {
    for (const cup of this.pickups) {
      cup.x -= way
      if (cup.taken) {
        cup.popup = Math.max(0, cup.popup - seconds)
      } else if (touches(robot, pickupBox(cup))) {
        cup.taken = true
        cup.popup = 0.6
        if (this.hint === COFFEE_HINT) this.hint = DEFAULT_HINT
        this.addScore(COFFEE_SCORE, 'coffee')
      } else if (this.hint === COFFEE_HINT && cup.x + dimensions.coffee.width < robot.left) {
        this.hint = DEFAULT_HINT
        // A missed cup adds no score, so the change of hint has to be published here.
        this.publish()
      }
    }
    // A taken cup stays until its popup has run down.
    this.pickups = this.pickups.filter((cup) => cup.x >= EXIT && (!cup.taken || cup.popup > 0))
  }

  private addScore(points: number, cue: RunnerCue): void {
    this.score += points
    this.milestone = Math.max(this.milestone, Math.floor(this.score / 1000))
    this.publish()
    this.cue(cue)
  }

  private lose(): void {
    this.best = Math.max(this.best, this.score)
    // Compared with the best from before the run, since best has already been raised. An equal
    // score is no new best. All this comes before enter, which publishes it.
    this.newBest = this.score > this.previousBest
    this.letGo()
    this.enter('losing')
    this.cue('hit')
  }
}
