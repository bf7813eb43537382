/*
 * Follows cases from groupings and interviews to the rows of the chart, then uses those same rows
 * to decide which extracts belong where and how many count for a category. The rest covers finding
 * cases that are no longer rows, the state of a cell and its shading.
 */
import { expect, test } from 'vitest'
import {
  frameworkCaseFinder,
  frameworkCaseIncludes,
  frameworkCases,
  frameworkCellMaterial,
  frameworkCellState,
  frameworkHeatStep,
} from './frameworkCases'

const interviews = [
  { id: 'a', title: 'Ann' },
  { id: 'b', title: '' },
  { id: 'c', title: 'Cara' },
]
const group = (id: string, transcriptIds: string[], fields = {}) => ({
  id,
  name: id,
  transcriptIds,
  ...fields,
})

test('groupings come first, then the interviews that none takes whole', () => {
  const rows = frameworkCases(
    {
      caseGroups: [
        group('passages', ['a', 'gone'], { annotationIds: ['p1', 'p2'] }),
        group('whole', ['c']),
        group('archived', ['b'], { archived: true }),
        group('emptied', ['gone']),
      ],
    },
    interviews,
  )
  // Each interview row carries the passages of all groupings, so `b` has them too though neither
  // grouping in use includes it.
  const excludedAnnotationIds = ['p1', 'p2']
  // Strict equality also rejects keys set to undefined: `whole` must lack `annotationIds`
  // altogether.
  expect(rows).toStrictEqual([
    {
      id: 'passages',
      name: 'passages',
      transcriptIds: ['a'],
      grouped: true,
      annotationIds: ['p1', 'p2'],
    },
    { id: 'whole', name: 'whole', transcriptIds: ['c'], grouped: true },
    {
      id: 'a',
      name: 'Source overview: Ann',
      transcriptIds: ['a'],
      grouped: false,
      excludedAnnotationIds,
    },
    {
      id: 'b',
      name: 'Untitled interview',
      transcriptIds: ['b'],
      grouped: false,
      excludedAnnotationIds,
    },
  ])

  // `p1` stands in two interviews, which shows that the interview is checked before the passage
  // id: `passages` takes only the one in `a`.
  const extracts = [
    { id: 'p1', transcript_id: 'a', code_ids: ['x'] },
    { id: 'p3', transcript_id: 'a', code_ids: ['x', 'y'] },
    { id: 'p4', transcript_id: 'c', code_ids: ['x'] },
    { id: 'p1', transcript_id: 'c', code_ids: ['z'] },
  ]
  const included = rows.map((row) =>
    extracts.filter((extract) => frameworkCaseIncludes(row, extract)),
  )
  expect(included.map((list) => list.map(({ id }) => id))).toEqual([
    ['p1'],
    ['p4', 'p1'],
    ['p3'],
    [],
  ])
  // `p3` carries both codes but counts once. `whole` includes two extracts, yet only `p4` has a
  // code of the category, which gives 1.
  const material = rows.map((row) => frameworkCellMaterial(row, { codeIds: ['x', 'y'] }, extracts))
  expect(material).toEqual([1, 1, 1, 0])
})

test('without groupings, each interview is a case', () => {
  expect(frameworkCases({}, interviews).map(({ name }) => name)).toEqual([
    'Ann',
    'Untitled interview',
    'Cara',
  ])
})

test('a case that has left the chart still has its name', () => {
  const state = {
    caseGroups: [group('pair', ['a', 'b']), group('past', ['c'], { archived: true })],
  }
  // `pair` is a row. `past` is archived and comes from the groupings, `a` and `b` from the
  // interviews because `pair` takes them whole.
  const find = frameworkCaseFinder(state, interviews)
  expect(['pair', 'past', 'a', 'b', 'gone'].map((id) => find(id)?.name)).toEqual([
    'pair',
    'past',
    'Ann',
    'Untitled interview',
    undefined,
  ])
})

test('a cell is charted once it has words, evidence or a review', () => {
  // A lone space is trimmed away, so it doesn't count as a summary.
  const cell = { summary: ' ', evidenceIds: [] }
  expect([
    frameworkCellState(),
    frameworkCellState(cell),
    frameworkCellState({ ...cell, evidenceIds: ['p1'] }),
    frameworkCellState({ ...cell, reviewed: true }),
  ]).toEqual(['Not charted', 'Not charted', 'In progress', 'Reviewed'])
})

test('more material is shaded more strongly', () => {
  // The steps change at 1, 3 and 6.
  expect([0, 1, 2, 3, 5, 6, 60].map(frameworkHeatStep)).toEqual([0, 1, 1, 2, 2, 3, 3])
})
