/*
 * Checks which lens an interview opens in, and how the list of interviews read is kept in local
 * storage.
 */
import { beforeEach, expect, test } from 'vitest'
import { markRtaInterviewRead, readRtaLens, rtaEntryLens, saveRtaLens } from './readingLens'

const READ = 'kw-rta-read-tea'

beforeEach(() => localStorage.clear())

test('an interview opens to be read first, and then as the researcher last chose', () => {
  expect(readRtaLens('tea')).toBe('code')
  expect(rtaEntryLens('tea', 'ruth', false)).toEqual({ lens: 'familiarise', firstReading: true })
  markRtaInterviewRead('tea', 'ruth')
  // Marking twice must not list the interview twice.
  markRtaInterviewRead('tea', 'ruth')
  expect(localStorage.getItem(READ)).toBe('["ruth"]')
  const known = { lens: 'code', firstReading: false }
  expect(rtaEntryLens('tea', 'ruth', false)).toEqual(known)
  // Ben was never marked as read, but work on his interview is enough for it not to be new.
  expect(rtaEntryLens('tea', 'ben', true)).toEqual(known)
  saveRtaLens('tea', 'familiarise')
  expect(rtaEntryLens('tea', 'ruth', false).lens).toBe('familiarise')
})

// The first list fails to parse; the second parses but is no array. Both are left as they were.
test.each(['{"ruth":', '{"ruth":1}'])('no interview counts as new when the list is %s', (list) => {
  localStorage.setItem(READ, list)
  markRtaInterviewRead('tea', 'ruth')
  expect([rtaEntryLens('tea', 'ruth', false).firstReading, localStorage.getItem(READ)]).toEqual([
    false,
    list,
  ])
})
