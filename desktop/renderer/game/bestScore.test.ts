/*
 * A stored best counts only as a safe whole number from zero up.
 */
import { expect, test } from 'vitest'
import { validBest } from './bestScore'

test.each([
  ['4200', 4200],
  ['', 0],
  ['12.5', 0],
  ['-4', 0],
  ['abc', 0],
  ['9007199254740993', 0],
])('a stored best of "%s" is %i', (text, best) => expect(validBest(text)).toBe(best))
