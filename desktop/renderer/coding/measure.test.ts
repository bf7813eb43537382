/*
 * Checks the limits, the rounding and the drag arithmetic of a text's width against a table of
 * worked results, one test to a row.
 */
import { expect, test } from 'vitest'
import { clampMeasure, measureAfterDrag, roomFor } from './measure'

/**
 * A drag by 32 pixels at 16 to the rem takes twice 2 rem off 33, which leaves 29.
 */
const cases: [what: string, given: number, expected: number][] = [
  ['a width beyond the widest', clampMeasure(70), 64],
  ['a width that is no number', clampMeasure(Number('abc')), 33],
  ['a width between two quarters', clampMeasure(30.1), 30],
  ['a width that has no room', clampMeasure(40, 30), 30],
  ['room for less than the narrowest', roomFor(300, 16), 24],
  ['room beside a margin', roomFor(216 + 30 * 16, 16), 30],
  ['a drag to the right', measureAfterDrag(33, 32, 16), 29],
  ['a drag of something without a size', measureAfterDrag(33, 32, 0), 33],
]
for (const [what, given, expected] of cases) {
  test(`${what} gives ${expected} rem`, () => expect(given).toBe(expected))
}
