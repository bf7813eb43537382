/*
 * Checks formatBytes at the edges of its units: one byte below a megabyte is still counted in KB
 * and rounds up to 1024.
 */
import { expect, test } from 'vitest'
import { formatBytes } from './formatBytes'

const MB = 1024 ** 2

test.each([
  [-1, '0 KB'],
  [Number.NaN, '0 KB'],
  [1023, '1023 B'],
  [1536, '2 KB'],
  [MB - 1, '1024 KB'],
  [MB, '1.0 MB'],
  [1.25 * MB, '1.3 MB'],
  [15 * MB, '15 MB'],
  [1024 * MB, '1.00 GB'],
  [15 * 1024 * MB, '15.0 GB'],
])('%f bytes read as %s', (bytes, text) => expect(formatBytes(bytes)).toBe(text))
