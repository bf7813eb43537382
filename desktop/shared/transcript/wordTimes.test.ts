/*
 * Checks how a caret in the text becomes a time, and a time a place in the text, over two words
 * with a gap between them.
 */
import { expect, test } from 'vitest'
import type { AlignedWord } from './alignSegment'
import { seekTimeForCaret, splitTimeForCaret, spokenCharEnd } from './wordTimes'

// "One  two": the first word from 0.1 s, the second from 2 s.
const words: AlignedWord[] = [
  { text: 'One', charStart: 0, charEnd: 3, start: 0.1, end: 1, timing: 'asr' },
  { text: 'two', charStart: 5, charEnd: 8, start: 2, end: 3, timing: 'asr' },
]

// Caret 3 is already past "One", whose end is exclusive, so "two" counts: 2 less the lead-in of
// 0.15 gives 1.85. At 8 no word follows: playing falls back to the last word's start, splitting to
// its end.
test.each([
  [0, 0, 0.1],
  [2, 0, 2],
  [3, 1.85, 2],
  [5, 1.85, 2],
  [8, 1.85, 3],
])('a caret at %i plays from %f s and splits at %f s', (caret, seek, split) => {
  expect(seekTimeForCaret(words, caret)).toBe(seek)
  expect(splitTimeForCaret(words, caret)).toBe(split)
})

test.each([
  [0, 0],
  [0.1, 3],
  [1.9, 3],
  [9, 8],
])('at %f s the text is spoken up to %i', (time, end) => {
  expect(spokenCharEnd(words, time)).toBe(end)
})

test('without aligned words there is no time', () => {
  expect([seekTimeForCaret([], 1), splitTimeForCaret([], 1), spokenCharEnd([], 1)]).toEqual([
    null,
    null,
    0,
  ])
})
