/*
 * Checks which values isProjectCoverId accepts: a cloth and a print in that order, or a room by
 * itself.
 */
import { expect, test } from 'vitest'
import { isProjectCoverId } from './projectCovers'

/**
 * "indigo/plain/" splits into three parts, the last one empty, and that is one too many.
 */
const cases: [value: unknown, accepted: boolean][] = [
  ['indigo/plain', true],
  ['cover-study', true],
  ['indigo', false],
  ['indigo/plain/x', false],
  ['indigo/plain/', false],
  ['Indigo/plain', false],
  ['plain/indigo', false],
  [null, false],
]
for (const [value, accepted] of cases) {
  test(`${value} is ${accepted ? 'a' : 'no'} cover`, () => {
    expect(isProjectCoverId(value)).toBe(accepted)
  })
}
