/*
 * Checks from which second a quotation is played and how exact that is said to be, for turns with
 * word times, without them, and with words that occur twice or nowhere.
 */
import { expect, test } from 'vitest'
import { makeTurn } from '../../testing/makeTurn'
import type { Quotation } from '../coding/statementSpan'
import { type PlaybackPoint, quotePlayback } from './quotePlayback'

/**
 * Word n is spoken from n + 0.1 to n + 0.9 seconds, so "tea", at index 1, is heard at 1.1.
 */
const words = ['the', 'tea', 'was', 'cold', 'so', 'cold'].map((text, index) => ({
  id: `w${index}`,
  text,
  start: 0.1 + index,
  end: 0.9 + index,
}))
/**
 * "hm" is in the text but has no word time. "cold" stands at 17 and again at 26, so it needs a
 * saved place.
 */
const turn = makeTurn({ start: 0, text: 'The tea, hm, was cold, so cold.', words })

/**
 * Playback starts 0.15 seconds before the word, 1.1 giving 0.95, but not below 0. Saved offsets 16
 * to 20 do not cover "cold" exactly, so they cannot settle which one is meant.
 */
const cases: [rule: string, quotation: Quotation, point: PlaybackPoint][] = [
  [
    'starts a little before its first word',
    { quote: 'tea' },
    { start: 0.95, heard: 1.1, span: { start: 4, end: 7 }, timing: 'word' },
  ],
  [
    'never starts before the recording',
    { quote: 'The' },
    { start: 0, heard: 0.1, span: { start: 0, end: 3 }, timing: 'word' },
  ],
  [
    'is approximate at a word that was added',
    { quote: 'hm, was' },
    { start: 1.75, heard: 1.9, span: { start: 9, end: 16 }, timing: 'approximate' },
  ],
  [
    'takes the saved one of two places',
    { quote: 'cold', quote_start: 17, quote_end: 21 },
    { start: 2.95, heard: 3.1, span: { start: 17, end: 21 }, timing: 'word' },
  ],
  [
    'does not guess between two places',
    { quote: 'cold', quote_start: 16, quote_end: 20 },
    { start: 0, heard: 0, timing: 'ambiguous' },
  ],
  ['has no place without words', { quote: '' }, { start: 0, heard: 0, timing: 'missing' }],
]
for (const [rule, quotation, point] of cases) {
  test(`a quotation ${rule}`, () => {
    const { start, heard, ...rest } = quotePlayback(turn, quotation)
    // Rounding removes the tiny errors of floating-point subtraction.
    expect({ start: Number(start.toFixed(6)), heard: Number(heard.toFixed(6)), ...rest }).toEqual(
      point,
    )
  })
}

test.each([
  [12, 12],
  [-1, 0],
  [Number.NaN, 0],
])('without word times, a turn that starts at %f plays from %f', (start, from) => {
  const point = quotePlayback({ ...turn, start }, { quote: 'tea' }, [])
  expect(point).toEqual({ start: from, heard: from, span: { start: 4, end: 7 }, timing: 'passage' })
})

test('words that overlap themselves occur twice', () => {
  // "aa" begins at 0 and at 1 in "aaa"; a search that skipped past the first match would find only
  // one.
  expect(quotePlayback(makeTurn({ text: 'aaa' }), { quote: 'aa' }).timing).toBe('ambiguous')
})
