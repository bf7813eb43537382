/*
 * Checks the outline's springs and the path drawn from them, without a browser page. Most tests
 * let a shape settle under constant inputs at 60 steps a second, then compare its radii with the
 * resting ones.
 */
import { expect, test } from 'vitest'
import { createShape, MAX_SPEED, type ShapeInputs, shapeEnergy, stepShape } from './blobShape'
import { polygonArea, REST_AREA_UNIT, REST_ASYMMETRY } from './restOutline'
import { shapeOutline, shapePath } from './shapeOutline'

const RADIUS = 11
const STEP = 1 / 60

/** The outline after three seconds of the same. */
function settled(inputs: Partial<ShapeInputs>) {
  const shape = createShape()
  for (let i = 0; i < 180; i++) stepShape(shape, { radius: RADIUS, vx: 0, ...inputs }, STEP)
  return shape
}

test('the resting outline is the same on every run', () => {
  expect(REST_ASYMMETRY).toEqual([
    0.992, 1.001, 1.011, 0.99, 0.978, 1.009, 1.039, 1.033, 1.008, 0.999, 1.007, 1.002,
  ])
  expect(REST_AREA_UNIT).toBeCloseTo(3.035, 3)
})

test('its path closes around where it stands', () => {
  const path = shapePath(shapeOutline(createShape(), RADIUS).points, 20, 15.5)
  // The first point lies straight to the right: 20 + 11 × 0.992 = 30.912, written as 30.91. Each
  // of the twelve points gets one curve.
  expect(path).toMatch(/^M 30\.91 15\.5 (C( -?\d+(\.\d\d?)?){6} ){12}Z$/)
  expect(shapePath([])).toBe('')
  // Rounding must leave neither a minus zero nor the tail of 0.30000000000000004.
  expect(shapePath([{ x: -0.001, y: 0.1 + 0.2 }])).toBe('M 0 0.3 C 0 0.3 0 0.3 0 0.3 Z')
})

test('left alone it stays, and its highlight comes to rest', () => {
  const shape = settled({})
  // Exactly zero, as each target equals its resting radius; the highlight isn't part of this
  // energy.
  expect(shapeEnergy(shape)).toBe(0)
  for (let i = 0; i < 2000; i++) stepShape(shape, { radius: RADIUS, vx: 0 }, STEP)
  // The resting shares times the radius: -0.3 × 11 and -0.32 × 11.
  expect(shape.hx).toBeCloseTo(-3.3)
  expect(shape.hy).toBeCloseTo(-3.52)
})

test('it leans the way it moves', () => {
  const front = (vx: number) => {
    const { r } = settled({ vx })
    // Points 0 and 6 face each other; taking off their difference at rest leaves the lean alone.
    return (r[0] ?? 0) - (r[6] ?? 0) - (0.992 - 1.039)
  }
  // The targets differ by 2 × 0.17 = 0.34, but surface tension holds the outline short of that.
  expect(front(MAX_SPEED)).toBeGreaterThan(0.2)
  expect(front(-MAX_SPEED)).toBeCloseTo(-front(MAX_SPEED))
})

test('pressed against an end it grows taller, and covers as much', () => {
  const edge = { nx: 1, ny: 0, strength: 1 }
  const { points, verticalScale, halfHeight } = shapeOutline(settled({ edge }), RADIUS)
  expect(verticalScale).toBeGreaterThan(1)
  expect(halfHeight).toBeGreaterThan(RADIUS)
  expect(polygonArea(points)).toBeCloseTo(REST_AREA_UNIT * RADIUS ** 2)
})

test('no push takes it further than it can give, and none breaks it', () => {
  const hard = { nx: 1, ny: 0, strength: 50 }
  for (const [i, radius] of settled({ vx: 9000, impact: hard, edge: hard }).r.entries()) {
    // Just above the greatest deformation of 0.28, to leave room for rounding.
    expect(Math.abs(radius - (REST_ASYMMETRY[i] ?? 0))).toBeLessThan(0.281)
  }
  // A speed that isn't a number spoils the radii, and the step then starts over with a fresh
  // shape.
  expect(settled({ vx: Number.NaN })).toEqual(createShape())
  const moving = settled({ vx: 200 })
  const { r } = moving
  // The step puts a new array in the shape, so r still holds the radii from before.
  expect(stepShape(moving, { radius: RADIUS, vx: 0 }, 0).r).toEqual(r)
})
