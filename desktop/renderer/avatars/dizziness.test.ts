/*
 * Feeds the detector points on a circle and counts the spells that begin, varying speed, radius
 * and time between samples.
 */
import { expect, test } from 'vitest'
import { DizzyDetector } from './dizziness'

const centre = { x: 100, y: 100 }

/** Whether a spell begins while the pointer circles once around the centre in 12 steps. */
function circle(detector: DizzyDetector, from: number, { radius = 40, stepMs = 16 } = {}) {
  return Array.from({ length: 24 }, (_, step) => {
    const angle = (step * Math.PI) / 6
    const x = centre.x + radius * Math.cos(angle)
    const y = centre.y + radius * Math.sin(angle)
    return detector.push({ x, y, t: from + step * stepMs }, centre)
  }).filter(Boolean).length
}

test('circling fast makes dizzy, once in eight seconds', () => {
  const detector = new DizzyDetector()
  // The spell begins within the 368 ms of this run, so the rest is over before 9000 but not at
  // 4000.
  expect(circle(detector, 0)).toBe(1)
  expect(circle(detector, 4000)).toBe(0)
  expect(circle(detector, 9000)).toBe(1)
})

test('circling slowly, far away or in no time makes no one dizzy', () => {
  // Neighbouring points are about 21 px apart: some 1290 px/s at 16 ms, but only 345 at 60 ms,
  // below the limit of 900. A radius of 70 lies outside the 64 px allowed, and with no time
  // between samples no move is left to judge.
  expect(circle(new DizzyDetector(), 0, { stepMs: 60 })).toBe(0)
  expect(circle(new DizzyDetector(), 0, { radius: 70 })).toBe(0)
  expect(circle(new DizzyDetector(), 0, { stepMs: 0 })).toBe(0)
})
