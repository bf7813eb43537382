/*
 * Checks the pauses for thirty characters.
 */
import { expect, test } from 'vitest'
import { typingPauses } from './typingPauses'

test('typing starts soon, runs while there is much to type, and never crawls', () => {
  const pauses = typingPauses(30)
  expect(pauses).toHaveLength(30)
  expect(pauses.slice(0, 3)).toEqual([25, 18, 18])
  // Ten characters are left here, and 420 / 10 is 42.
  expect(pauses.at(-10)).toBe(42)
  expect(pauses.at(-1)).toBe(55)
})
