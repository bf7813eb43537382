/*
 * Checks that formatTimestamp drops fractions of a second, so 3599.99 doesn't become an hour, and
 * adds hours only from 3600.
 */
import { expect, test } from 'vitest'
import { formatTimestamp } from './formatTimestamp'

test.each([
  [65.9, '01:05'],
  [3599.99, '59:59'],
  [3600, '1:00:00'],
  [36123, '10:02:03'],
  [-4, '00:00'],
  [Number.NaN, '00:00'],
])('%s seconds read as %s', (seconds, text) => expect(formatTimestamp(seconds)).toBe(text))
