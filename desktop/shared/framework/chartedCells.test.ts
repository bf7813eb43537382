/*
 * Checks what chartedCells gathers for a case and in what order, and how chartedState words the
 * result. Both read one small chart of three linked categories and two rows of cells.
 */
import { expect, test } from 'vitest'
import { makeFrameworkCategory } from '../../testing/makeFrameworkState'
import { chartedCells, chartedState } from './chartedCells'

const category = (id: string, ...priorCategoryIds: string[]) =>
  makeFrameworkCategory({ id, name: id, priorCategoryIds })
/**
 * The first two name each other as prior, so the search must end on a loop. From `waiting` it
 * reaches `pausing`, then `halting` through it; `gone` matches no category and drops out.
 */
const [waiting, pausing, halting] = [
  category('waiting', 'pausing', 'gone'),
  category('pausing', 'halting', 'waiting'),
  category('halting'),
]
const cell = (summary: string) => ({ summary, evidenceIds: [] })
const state = {
  categories: [waiting, pausing, halting],
  cells: {
    both: { pausing: cell('They pause.'), halting: cell('They halt.') },
    ann: { waiting: cell('Ann waits.'), halting: cell('Ann halts.') },
  },
}
const both = { id: 'both', name: 'Both', transcriptIds: ['ann', 'zoe'], grouped: true }

test('all that was charted before stays in reach, however often its category was revised', () => {
  const found = chartedCells(state, both, waiting)
  // The case's own place is listed even without a cell. Other places need one, so `zoe`, who has
  // no row, adds nothing.
  expect(found.map(({ level, caseId, cell }) => [level, caseId, cell?.summary])).toEqual([
    ['case', 'both', undefined],
    ['earlier', 'both', 'They pause.'],
    ['earlier', 'both', 'They halt.'],
    ['interview', 'ann', 'Ann waits.'],
    ['earlier', 'ann', 'Ann halts.'],
  ])
})

const states: [of: string, caseId: string, under: typeof waiting, state: string][] = [
  [
    'summaries from before a case was grouped and a category revised',
    'both',
    waiting,
    'Earlier summary',
  ],
  ['its own summary', 'both', pausing, 'In progress'],
  ['nothing at all', 'zoe', waiting, 'Not charted'],
]
for (const [of, caseId, under, expected] of states) {
  test(`a cell with ${of} says so`, () => {
    // An ungrouped row looks up no cells beyond its own id.
    const row =
      caseId === 'both' ? both : { ...both, id: caseId, transcriptIds: [caseId], grouped: false }
    expect(chartedState(state, row, under)).toBe(expected)
  })
}
