/*
 * Drives the engine by hand at 60 steps a second. The engine has no clock, so time passes only
 * through tick, and chance is handed in to make each run repeatable. One test lets a simulated
 * player survive three minutes and checks what is placed on the way; the others set obstacles,
 * cups or fields directly and check single rules.
 */
import { describe, expect, test } from 'vitest'
import { dimensions, type RunnerObstacle, type RunnerPickup, robotBox } from './field'
import { COFFEE_HINT, DEFAULT_HINT } from './Run'
import { RunnerEngine } from './RunnerEngine'

const STEP = 1 / 60

/** Chance that comes out the same each time. */
function chance(seed: number): () => number {
  // Seed 1 gives 16807 / 2147483647 first, about 0.0000078. The products stay below 2^53 and so
  // are exact. A seed of 0 would give 0 for ever.
  let state = seed
  return () => {
    state = (state * 16807) % 2147483647
    return state / 2147483647
  }
}

/** A game under way, and what it told. */
function begin({ best = 0, random = chance(1) } = {}) {
  // Phases and cues share one list, so their order can be checked too. A phase is noted at each
  // publication, even when just the hint or the score has changed.
  const told: string[] = []
  const engine = new RunnerEngine(
    best,
    random,
    ({ phase }) => told.push(phase),
    (cue) => told.push(cue),
  )
  engine.start()
  // Drops the 'running' that start has just told.
  told.length = 0
  return { engine, told }
}

/**
 * Makes whole steps until the time is reached, so it may run up to one step longer than asked.
 */
const run = (engine: RunnerEngine, seconds: number) => {
  for (let passed = 0; passed < seconds; passed += STEP) engine.tick(STEP)
}

/**
 * The sizes follow the kind asked for, and the given fields come last so that they win over them.
 */
const obstacle = (fields: Partial<RunnerObstacle> = {}): RunnerObstacle => ({
  kind: 'squiggle',
  x: 300,
  ...dimensions[fields.kind ?? 'squiggle'],
  scored: false,
  ...fields,
})
const cup = (lift: number): RunnerPickup => ({ x: 150, lift, taken: false, popup: 0 })

/** Plays as somebody who knows how: jumps in time to be highest above what lies there. */
function play(engine: RunnerEngine): void {
  const { left, right } = robotBox(0, false)
  // Takes the first obstacle whose right edge is still ahead of the robot's left side. This relies
  // on the list being in order of arrival.
  const next = engine.obstacles.find(({ x, width }) => x + width > left)
  if (!next) return
  const flies = next.kind === 'bee' || next.kind === 'email'
  // Falls below zero once the obstacle is over the robot, so the duck below is held until it has
  // gone by.
  const until = (next.x - right) / engine.speed
  engine.setDuck(flies && until < 0.4)
  const overlap = (next.width + right - left) / engine.speed
  // Splits the time in the air evenly around the overlap. With an overlap of 0.31 s the jump comes
  // when 0.3 s are left: 0.3 before, 0.31 above and 0.3 after, 0.91 in all.
  if (!flies && engine.y === 0 && until < (0.91 - overlap) / 2) engine.jump()
}

test.each([1, 22])('a careful player lasts for three minutes, by chance %i', (seed) => {
  const { engine } = begin({ random: chance(seed) })
  const debuts = new Map<string, number>()
  let placed = 0
  let last: RunnerObstacle | undefined
  while (engine.age < 180) {
    play(engine)
    engine.tick(STEP)
    expect(engine.phase).toBe('running')
    expect(engine.obstacles.length).toBeLessThanOrEqual(3)
    // The length of the list wouldn't show a new obstacle if another left in the same tick, so the
    // count is compared.
    if (engine.count > placed) {
      placed = engine.count
      const { kind } = engine.obstacles.at(-1) as RunnerObstacle
      expect(kind).not.toBe(last?.kind)
      last = engine.obstacles.at(-1)
      if (!debuts.has(kind)) debuts.set(kind, engine.age)
    }
    for (const { x, taken } of engine.pickups) {
      if (taken) continue
      expect(engine.age).toBeGreaterThan(8)
      for (const near of engine.obstacles) {
        // One difference is the gap and the other is negative, whichever side the obstacle is on.
        // A cup from 240 to 264 and an obstacle from 300 to 330 give 36 and -90.
        const apart = Math.max(near.x - (x + dimensions.coffee.width), x - (near.x + near.width))
        expect(apart).toBeGreaterThan(35.9)
      }
    }
  }
  // A Map keeps the order of insertion, so its first key is the kind that came first.
  expect(debuts.keys().next().value).toBe('squiggle')
  for (const [kind, from] of Object.entries({ books: 12, bee: 26, email: 40 })) {
    expect(debuts.get(kind)).toBeGreaterThanOrEqual(from)
    expect(debuts.get(kind)).toBeLessThan(from + 4)
  }
  expect(engine.milestone).toBe(Math.floor(engine.score / 1000))
})

test('the first obstacle comes after 252 pixels', () => {
  const { engine } = begin()
  run(engine, 1.75)
  expect(engine.obstacles).toEqual([])
  run(engine, 0.1)
  expect(engine.obstacles).toMatchObject([{ kind: 'squiggle' }])
})

test('what is new is announced until it has been passed', () => {
  const { engine, told } = begin({ random: () => 0.5 })
  // These fields put the engine at the moment when the bee is due, and a distance of 0 has it
  // placed in the next tick.
  engine.introducedBook = true
  engine.count = 5
  engine.age = 26
  engine.distanceToNext = 0
  engine.tick(STEP)
  expect(engine.hint).toBe('Bee ahead: hold ↓ to duck')
  expect(told).toEqual(['running'])
  engine.setDuck(true)
  run(engine, 4.5)
  expect(engine).toMatchObject({ score: 100, hint: DEFAULT_HINT })
})

test('a run ends at the first touch, and the picture of it lasts a second', () => {
  const { engine, told } = begin({ best: 150 })
  engine.score = 200
  engine.obstacles = [obstacle({ x: 115 })]
  engine.tick(STEP)
  // The phase is published before the cue is given.
  expect(told).toEqual(['losing', 'hit'])
  expect(engine).toMatchObject({ best: 200, newBest: true })
  // Neither call has any effect while the loss is shown. It ends after 1.05 s, between the two
  // runs below.
  engine.jump()
  engine.start()
  run(engine, 1)
  expect(engine.phase).toBe('losing')
  run(engine, 0.1)
  expect(engine.phase).toBe('over')
  engine.start()
  expect(engine).toMatchObject({ phase: 'running', score: 0, previousBest: 200, newBest: false })
})

describe('a jump', () => {
  /** The highest point of a jump that is held for some seconds. */
  const heightOf = (held: number) => {
    const { engine } = begin()
    let highest = 0
    engine.jump()
    for (let passed = 0; passed < 1; passed += STEP) {
      // Release is called again at each later step, which is harmless: it just limits the upward
      // speed. With 0 seconds held it comes before the first tick.
      if (passed >= held) engine.release()
      engine.tick(STEP)
      highest = Math.max(highest, -engine.y)
    }
    return highest
  }

  test('is a hop when let go early, even between two frames', () => {
    expect(heightOf(1)).toBeGreaterThan(85)
    expect(heightOf(0.05)).toBeLessThan(75)
    expect(heightOf(0)).toBeLessThan(50)
  })

  test.each([
    [0.1, true],
    [0.2, false],
  ])('asked for %f s before landing is remembered: %s', (early, jumps) => {
    const { engine, told } = begin()
    engine.jump()
    // A jump lasts about 0.9 s, so the second press comes this long before landing. The buffer
    // holds for 0.14 s: 0.1 is within it, 0.2 isn't.
    run(engine, 0.9 - early)
    engine.jump()
    run(engine, early + 0.05)
    expect(told).toEqual(jumps ? ['jump', 'jump'] : ['jump'])
    expect(engine.y < 0).toBe(jumps)
  })

  test('held reaches a cup in the air', () => {
    for (const [lift, jumps, score] of [
      [140, true, 50],
      [140, false, 0],
      [0, false, 50],
    ] as const) {
      const { engine } = begin()
      engine.hint = COFFEE_HINT
      engine.pickups = [cup(lift)]
      if (jumps) engine.jump()
      run(engine, 0.6)
      // The hint goes in all three cases, whether the cup was taken or has passed behind the
      // robot.
      expect(engine).toMatchObject({ score, hint: DEFAULT_HINT })
    }
  })
})

test('to duck in the air is to fall', () => {
  const { engine } = begin()
  engine.jump()
  run(engine, 0.2)
  engine.setDuck(true)
  // After 0.35 s in all the robot is down, where an undisturbed jump would take about 0.9 s.
  run(engine, 0.15)
  expect(engine).toMatchObject({ y: 0, duck: true })
})

test('what pauses, goes on and ends', () => {
  const { engine } = begin()
  engine.setDuck(true)
  engine.pause()
  expect(engine).toMatchObject({ phase: 'paused', duck: false })
  engine.start()
  engine.tick(1)
  expect(engine).toMatchObject({ phase: 'paused', age: 0 })
  engine.resume()
  // A step counts for 0.05 s at most and a negative one for nothing, hence the age below.
  engine.tick(1)
  engine.tick(-1)
  expect(engine).toMatchObject({ phase: 'running', age: 0.05 })
  engine.obstacles = [obstacle({ x: 100 })]
  engine.tick(STEP)
  // A pause during the loss skips the rest of its picture and goes straight to 'over'.
  engine.pause()
  expect(engine.phase).toBe('over')
  engine.start()
  engine.score = 300
  engine.finish()
  engine.start()
  engine.resume()
  expect(engine).toMatchObject({ phase: 'finished', best: 300 })
})
