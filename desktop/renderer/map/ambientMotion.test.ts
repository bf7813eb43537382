/*
 * Runs the drift on a square of 16 bodies and checks its limits: how far a node strays, how near
 * two come, and what stops it. The helpers step a motion through time and measure places as shown,
 * offsets included. The later tests carry a motion over to changed places and separate bodies with
 * its offsets.
 */
import { expect, test } from 'vitest'
import { makeMapNode } from '../../testing/makeMapNode'
import { advanceMapAmbientMotion } from './advanceMapAmbientMotion'
import {
  ambientLayoutMatches,
  createMapAmbientMotion,
  type MapAmbientMotion,
  rebaseMapAmbientMotion,
  separateMapWithAmbientMotion,
} from './ambientMotion'
import { restingBody } from './MapBody'

/** Side by side in a square, as close as a map gets. */
const bodies = Array.from({ length: 16 }, (_, at) =>
  restingBody(makeMapNode(`${at}`, 117 * (at % 4), 117 * Math.floor(at / 4))),
)
/**
 * Nodes 0 and 5 are diagonal neighbours, about 165.5 pixels apart; the tether takes that distance
 * and not the length of 10 given here.
 */
const links = [{ source: '0', target: '5', length: 10 }]

function drift(motion: MapAmbientMotion, seconds: number, held?: ReadonlySet<string>): void {
  // Steps of 1/24 second stay below the 0.05 that an advance is cut to, so the time counts in
  // full.
  for (let time = 0; time < seconds; time += 1 / 24) {
    advanceMapAmbientMotion(motion, 1 / 24, { amount: 100, held })
  }
}
const farthest = ({ nodes }: MapAmbientMotion) =>
  Math.max(...nodes.map(({ offset }) => Math.hypot(offset.x, offset.y)))

function closest({ nodes }: MapAmbientMotion): number {
  const shown = nodes.map(({ x, y, offset }) => ({ x: x + offset.x, y: y + offset.y }))
  return Math.min(
    ...shown.flatMap((one, at) =>
      shown.slice(at + 1).map((other) => Math.hypot(other.x - one.x, other.y - one.y)),
    ),
  )
}

test('a map drifts for minutes without touching or straying', () => {
  const motion = createMapAmbientMotion(bodies, links)
  for (let minute = 0; minute < 3; minute++) {
    drift(motion, 60)
    expect(farthest(motion)).toBeGreaterThan(1)
    expect(farthest(motion)).toBeLessThanOrEqual(24.000001)
    expect(closest(motion)).toBeGreaterThan(115.98)
  }
})

const still = [{ amount: 0 }, { amount: 50, paused: true }, { amount: 50, reduced: true }]
for (const options of still) {
  test(`nothing moves with ${JSON.stringify(options)}`, () => {
    const motion = createMapAmbientMotion(bodies)
    expect(advanceMapAmbientMotion(motion, 0.04, options)).toBe(false)
    expect(farthest(motion)).toBe(0)
  })
}

test('a held node waits, and a new layout drifts on from where the old one was', () => {
  const motion = createMapAmbientMotion(bodies)
  drift(motion, 5)
  // A copy is needed because the drift changes nodes in place; the node itself would be compared
  // with itself.
  const before = structuredClone(motion.nodes[3])
  drift(motion, 5, new Set(['3']))
  expect(motion.nodes[3]).toEqual({ ...before, velocity: { x: 0, y: 0 } })

  // Without body 0 the link to 5 loses an end, so the rebased motion below has no tether for it.
  const moved = bodies.slice(1).map((body) => ({ ...body, x: body.x + 1 }))
  expect(ambientLayoutMatches(motion, bodies)).toBe(true)
  expect(ambientLayoutMatches(motion, moved)).toBe(false)
  const rebased = rebaseMapAmbientMotion(motion, [...moved, restingBody(makeMapNode('new'))], links)
  expect(rebased.byId.get('3')?.offset).toEqual(before?.offset)
  expect(rebased.byId.get('new')).toMatchObject({ time: 0, offset: { x: 0, y: 0 } })
})

test('a drifting map that settles has no overlaps, neither at rest nor as it is shown', () => {
  const motion = createMapAmbientMotion(bodies)
  drift(motion, 8)
  // Columns are now 105.3 pixels apart, too close, while rows keep their 117, so the separation
  // has something to do.
  const settled = bodies.map((body) => ({ ...body, x: body.x * 0.9 }))
  separateMapWithAmbientMotion(settled, motion)
  expect(closest(createMapAmbientMotion(settled))).toBeGreaterThan(115.98)
  expect(closest(rebaseMapAmbientMotion(motion, settled, []))).toBeGreaterThan(115.98)
})
