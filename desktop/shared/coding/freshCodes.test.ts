/*
 * Checks freshness against a snapshot of the pairs of passage and code: the same code can be old
 * on one passage and fresh on another, and earlier codes rest while one such pair remains.
 */
import { expect, test } from 'vitest'
import { codesAtEntry, earlierCodesRest, freshCodesOn, freshSince } from './freshCodes'

const before = [{ id: 'tea', code_ids: ['home'] }]
const now = [
  { id: 'tea', code_ids: ['home', 'loss'] },
  { id: 'sea', code_ids: ['home'] },
]
const entry = codesAtEntry(before)

test('a code is fresh on each passage by itself', () => {
  const isFresh = freshSince(entry)
  expect(isFresh('tea', 'home')).toBe(false)
  expect(isFresh('tea', 'loss')).toBe(true)
  expect(isFresh('sea', 'home')).toBe(true)
  // Without a snapshot nothing counts as fresh, not even the pair that was fresh just above.
  expect(freshSince(undefined)('sea', 'home')).toBe(false)
  const words = { assignmentIds: ['tea'], codeIds: ['home', 'loss'] }
  expect(freshCodesOn(words, now, isFresh)).toEqual(['loss'])
  expect(freshCodesOn({ ...words, codeIds: ['home'] }, now, isFresh)).toEqual([])
})

test('earlier codes rest as long as one of them is there', () => {
  expect(earlierCodesRest(now, entry)).toBe(true)
  expect(earlierCodesRest([{ id: 'tea', code_ids: ['loss'] }], entry)).toBe(false)
  // An empty snapshot holds no pair to find again.
  expect(earlierCodesRest(now, codesAtEntry([]))).toBe(false)
})
