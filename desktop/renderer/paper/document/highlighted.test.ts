/*
 * Checks where highlights cut a text into runs. Each case writes its expected runs as one string,
 * parted by bars and with filled runs in square brackets, so that order, cuts and fills are
 * compared at once.
 */
import { expect, test } from 'vitest'
import { highlighted } from './highlighted'

const TEXT = 'At low tide'
const marks: [rule: string, highlights: [start: number, end: number][], runs: string][] = [
  ['nothing is highlighted', [], 'At low tide'],
  ['words in the middle', [[3, 6]], 'At |[low]| tide'],
  [
    'the first of two keeps what they share',
    [
      [5, 8],
      [2, 7],
    ],
    'At|[ low ]|[t]|ide',
  ],
  [
    'one inside another adds nothing',
    [
      [0, 6],
      [3, 6],
    ],
    '[At low]| tide',
  ],
  ['what ends past the text is left out', [[3, 40]], 'At low tide'],
  [
    'what is no place is left out',
    [
      [Number.NaN, 4],
      [-1, 4],
      [6, 6],
    ],
    'At low tide',
  ],
]
for (const [rule, highlights, runs] of marks) {
  test(rule, () => {
    const found = highlighted(
      TEXT,
      highlights.map(([start, end]) => ({ start, end, fill: 'FD8' })),
    )
    expect(found.map(({ text, fill }) => (fill ? `[${text}]` : text)).join('|')).toBe(runs)
    // The default lets runs without a fill pass; a filled one must have the short FD8 written out
    // in six digits.
    expect(found.every(({ fill = '#ffdd88' }) => fill === '#ffdd88')).toBe(true)
  })
}

test('no words are one empty run, so that their paragraph has its line', () => {
  expect(highlighted('', [{ start: 0, end: 1 }], { italic: true })).toEqual([
    { text: '', italic: true },
  ])
})

// Highlights count in the text as pasted: 4 to 8 is “tide”, as the vertical tab still takes a
// place. Each run is cleaned after the cut.
test('pasted words keep their line breaks and lose what can’t be printed', () => {
  const runs = highlighted('Low\vtide\u2028again\u0001', [{ start: 4, end: 8 }])
  expect(runs.map(({ text }) => text)).toEqual(['Low\n', 'tide', '\nagain'])
})
