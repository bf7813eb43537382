/*
 * Checks how changeCell merges a patch into a cell, when that clears the review, and when cells
 * and rows disappear.
 */
import { expect, test } from 'vitest'
import { makeFrameworkState } from '../../testing/makeFrameworkState'
import { changeCell } from './frameworkChart'

const chart = makeFrameworkState({
  cells: { Ann: { door: { summary: 'Waits.', evidenceIds: ['p1'], reviewed: true } } },
})

test('words and links take the review with them, notes don’t', () => {
  // The patch's keys decide, not a comparison of values: naming `summary` or `evidenceIds` clears
  // the review.
  const cell = (patch: object) => changeCell(chart, 'Ann', 'door', () => patch).cells.Ann?.door
  expect(cell({ summary: 'Goes.' })).toMatchObject({ summary: 'Goes.', reviewed: false })
  expect(cell({ evidenceIds: [] })).toMatchObject({ summary: 'Waits.', reviewed: false })
  expect(cell({ notes: 'Hm.' })).toMatchObject({ notes: 'Hm.', reviewed: true })
})

test('a cell in which nothing is left goes, with its row', () => {
  const written = changeCell(chart, 'Zoe', 'door', () => ({ summary: 'W' }))
  expect(written.cells.Zoe).toEqual({ door: { summary: 'W', evidenceIds: [], reviewed: false } })
  // Emptying Zoe's only cell removes her row as well, leaving the chart as it began.
  expect(changeCell(written, 'Zoe', 'door', () => ({ summary: '' }))).toEqual(chart)
})
