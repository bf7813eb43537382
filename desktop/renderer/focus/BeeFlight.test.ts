/*
 * Sends a bee through invented moments instead of a real clock and checks where she ends up. A
 * helper steps her in 16 ms frames; the tests then compare her position, pose and shown place
 * after a stopped clock, a completed session and a smaller garden. The last test leaves the flight
 * aside and draws targets directly.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { BeeFlight, pickTarget } from './BeeFlight'
import { worldLayout } from './worldLayout'

const layout = worldLayout(850, 327)
const world = { layout, fraction: 0, completedAt: 0 }
afterEach(() => void vi.restoreAllMocks())

/** Frames as a screen shows them, from one moment to another. */
function fly(bee: BeeFlight, from: number, to: number, surroundings = world) {
  let shown = bee.step(from, surroundings)
  for (let now = from; now <= to; now += 16) shown = bee.step(now, surroundings)
  return shown
}

test('a bee goes on from where she was, however long the clock had stopped', () => {
  const bee = new BeeFlight(layout.perch)
  fly(bee, 1000, 3000)
  const { x, y } = bee.position
  expect(bee.position).not.toEqual(layout.perch)
  // The gap of 3,597,000 ms is far above the 400 ms limit, so the plan shifts by as much and she
  // stays put.
  bee.step(3_600_000, world)
  expect(Math.hypot(bee.position.x - x, bee.position.y - y)).toBeLessThan(3)
})

test('after a harvest she flies home without a change of mind, and comes to rest', () => {
  const bee = new BeeFlight({ x: 700, y: 100 })
  fly(bee, 1000, 1100)
  // The lowest chance would send her elsewhere at once.
  vi.spyOn(Math, 'random').mockReturnValue(0)
  const harvested = { ...world, completedAt: 1100 }
  expect(fly(bee, 1100, 2800, harvested).pose).not.toBe('bee')
  // At 2900 exactly 1800 ms have passed since completion. This step settles her without moving
  // her, so she must have reached the perch by the last frame, at 2796.
  const { pose, shownAt } = bee.step(2900, harvested)
  expect(pose).toBe('bee')
  expect(shownAt.x).toBeCloseTo(layout.perch.x)
  expect(shownAt.y).toBeCloseTo(layout.perch.y)
})

test('in a garden that has become smaller she stays in sight', () => {
  const bee = new BeeFlight({ x: 90, y: 200 })
  vi.spyOn(Math, 'random').mockReturnValue(0.9)
  fly(bee, 1000, 2000)
  const small = worldLayout(400, 327)
  bee.stayInside(small)
  for (let now = 2000; now < 20_000; now += 500) {
    fly(bee, now, now + 500, { ...world, layout: small })
    expect(bee.position.x).toBeLessThan(400)
  }
})

test('she never picks the same place twice in a row', () => {
  for (let place = 0; place < 6; place++) {
    // With a fraction of 1 home is picked in 37 of 100 draws. From place 5, which is home, a
    // repeat wraps round to (5 + 1) % 6 = 0.
    const next = Array.from({ length: 200 }, () => pickTarget(6, place, 1))
    expect(next).not.toContain(place)
    expect(Math.max(...next)).toBeLessThan(6)
  }
})
