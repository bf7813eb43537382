/*
 * Checks where a preview begins and how pages with highlights are put into words.
 */
import { expect, test } from 'vitest'
import { highlightsLine, previewStart } from './spottedPages'

/**
 * Places count from 0. Place 5 of 6 begins at 4, the last start that fills two pages; of 10 it
 * begins at 5 itself.
 */
const starts: [spotted: number[], count: number, total: number, start: number][] = [
  [[], 2, 6, 0],
  [[1], 2, 6, 0],
  [[5], 2, 6, 4],
  [[5], 2, 10, 5],
]
for (const [spotted, count, total, start] of starts) {
  test(`with highlights on ${spotted}, ${count} of ${total} pages begin at ${start}`, () => {
    expect(previewStart(spotted, count, total)).toBe(start)
  })
}

test('pages with highlights are told by number, and many by the first', () => {
  expect([[], [0], [1, 2, 4], [1, 2, 4, 5, 8]].map(highlightsLine)).toEqual([
    'No highlights in this interview yet',
    'Highlights on page 1',
    'Highlights on pages 2, 3 and 5',
    'Highlights on 5 pages, from page 2',
  ])
})
