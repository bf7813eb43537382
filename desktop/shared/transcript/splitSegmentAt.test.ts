/*
 * Checks how `splitSegmentAt` shares out a turn's text, words and notes, and which time both
 * halves meet at.
 */
import { expect, test } from 'vitest'
import { makeTurn } from '../../testing/makeTurn'
import { splitSegmentAt } from './splitSegmentAt'

/**
 * The second start rounds up to 12.35. Divided by that rounded time, "two" would begin before the
 * split and land in the first half.
 */
const words = [
  { id: 'a', text: 'One', start: 12, end: 12.3 },
  { id: 'b', text: 'two', start: 12.3461, end: 13 },
]

test('each half gets its words, notes and time', () => {
  const turn = makeTurn({
    start: 10,
    end: 14,
    text: 'One two',
    anonymised_text: 'One two',
    anonymised_speaker: 'P1',
    memo: 'M',
    words,
  })
  const halves = splitSegmentAt(turn, 4, 12.3461, 'new')
  expect(halves).toStrictEqual([
    { ...turn, text: 'One', anonymised_text: '', end: 12.35, words: [words[0]] },
    {
      ...turn,
      id: 'new',
      start: 12.35,
      text: 'two',
      anonymised_text: '',
      memo: '',
      words: [words[1]],
    },
  ])
})

/**
 * The time is clamped, rounded, then clamped again: 10.0041 rounds to 10, which lies before the
 * start, and so comes back as 10.004.
 */
const times: [rule: string, time: number, split: number][] = [
  ['is rounded to a hundredth', 12.3449, 12.34],
  ['is the start when it lies before it', 9, 10.004],
  ['never rounds out of the turn', 10.0041, 10.004],
]
for (const [rule, time, split] of times) {
  test(`the time of a split ${rule}`, () => {
    const [first, second] = splitSegmentAt(makeTurn({ start: 10.004, end: 14 }), 0, time, 'new')
    expect([first.end, second.start]).toEqual([split, split])
  })
}
