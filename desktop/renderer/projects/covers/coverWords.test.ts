/*
 * Pins down the words and numbers on a book: the label fitted to its plate, the edges of pages and
 * the first page.
 */
import { expect, test } from 'vitest'
import { bookWords, pagesFor } from './bookPages'
import { fitLabel } from './fitLabel'

/**
 * Carers study is 5.32 letter sizes wide: 85.1 at size 16, over the limit of 84, but 82.5 at 15.5.
 */
const labels: [label: string, shown: string, size: number][] = [
  ['Fieldwork', 'Fieldwork', 17],
  ['Carers study', 'Carers study', 15.5],
  ['Grief and belonging', 'Grief and belo…', 12.5],
  ['M'.repeat(24), 'MMMMMMM…', 12.5],
]
for (const [label, text, size] of labels) {
  test(`the label ${label} reads ${text}`, () => expect(fitLabel(label)).toEqual({ text, size }))
}

test('a book thickens with its interviews, up to six edges', () => {
  // The counts stand on both sides of the thresholds; 2.9 is floored to 2.
  const counts = [-3, Number.NaN, 0, 1, 2.9, 3, 4, 5, 7, 8, 11, 12, 500]
  expect(counts.map(pagesFor)).toEqual([0, 0, 0, 1, 2, 3, 3, 4, 4, 5, 5, 6, 6])
})

test('the first page counts the interviews, in words where there is room', () => {
  expect(bookWords(1, 96)).toEqual({ numeral: '1', word: 'interview', empty: false })
  expect(bookWords(3, 72)).toEqual({ numeral: '3', word: '', empty: false })
  expect(bookWords(0, 120)).toEqual({ numeral: '', word: 'No interviews yet', empty: true })
})
