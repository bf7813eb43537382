/*
 * Checks how close marks become one tick, and on which side of a player a card opens. Both are
 * plain calculations, so tables of numbers are enough.
 */
import { expect, test } from 'vitest'
import type { AudioMark } from './audioMarks'
import { cardPlacement } from './cardPlacement'
import { groupAudioMarks } from './groupAudioMarks'

const markAt = (time: number): AudioMark => ({
  id: `extract:${time}`,
  time,
  kind: 'extract',
  quote: 'home',
  before: '',
  label: 'Home',
  fill: '',
  marker: '',
})

/**
 * The default sliver of 0.012 is 12 seconds out of 1000, counted from a group's first mark. 110
 * joins 100, but 115 is 15 away and starts a group that 125 joins; their middles are 105 and 120.
 */
const cases: [rule: string, times: number[], duration: number, groups: [number, number][]][] = [
  [
    'a chain of close marks is no single group',
    [125, 100, 115, 110],
    1000,
    [
      [105, 2],
      [120, 2],
    ],
  ],
  [
    'a little more than a sliver apart is apart',
    [0, 11, 24],
    1000,
    [
      [5.5, 2],
      [24, 1],
    ],
  ],
  ['nothing is placed on an unknown length', [10], 0, []],
  ['marks without a time are left out', [Number.NaN, 10], 1000, [[10, 1]]],
]
for (const [rule, times, duration, groups] of cases) {
  test(rule, () => {
    const found = groupAudioMarks(times.map(markAt), duration)
    expect(found.map(({ time, marks }) => [time, marks.length])).toEqual(groups)
  })
}

// Only the share is held to 1; the time in seconds stays as it was.
test('a mark past the end stands at the end', () => {
  expect(groupAudioMarks([markAt(1200)], 1000)).toMatchObject([{ time: 1200, at: 1 }])
})

/**
 * The window is 800 high with 16 kept free. In the third row above has 200 and below 150: less
 * than the 240 wanted, but the preferred side still has more. In the last row above has only 34,
 * so the least room of 120 is given.
 */
const places: [
  top: number,
  bottom: number,
  preferred: 'above' | 'below',
  side: string,
  room: number,
][] = [
  [700, 724, 'below', 'above', 684],
  [100, 124, 'below', 'below', 660],
  [216, 634, 'above', 'above', 200],
  [50, 780, 'below', 'above', 120],
]
for (const [top, bottom, preferred, side, room] of places) {
  test(`a card from ${top} to ${bottom} that prefers ${preferred} opens ${side}`, () => {
    expect(cardPlacement({ top, bottom }, 800, preferred)).toEqual({ side, room })
  })
}
