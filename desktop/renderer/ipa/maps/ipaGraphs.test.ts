/*
 * Pins down node ids, positions and links of the statement fan and of both graph builders, on
 * small made-up studies. Many expectations compare ids in drawing order, so adding nodes in
 * another order fails them even when the positions stay the same. The last tests come from a table
 * of focus and folding, run on the study with a group theme.
 */
import { expect, test } from 'vitest'
import type { MapGraph } from '../../map/MapGraph'
import { caseGraph } from './caseGraph'
import { type GroupGraphParts, groupGraph, type MapPet } from './groupGraph'
import { node } from './nodes'
import { statementFan } from './statementFan'

/**
 * The theme's name in the key keeps the keys of different themes apart: Waiting0, Gone0, and 0
 * without a theme.
 */
const statements = (count: number, pet = '') =>
  Array.from({ length: count }, (_, index) => ({
    ...{ key: `${pet}${index}`, text: `Statement ${index}`, quote: '' },
    pet,
  }))

const ids = ({ nodes }: MapGraph) => nodes.map(({ id }) => id)
const place = (graph: MapGraph, wanted: string) => {
  const found = graph.nodes.find(({ id }) => id === wanted)
  return found && [Math.round(found.x), Math.round(found.y)]
}

test('statements stand on an arc around their theme, and from eleven on in a cluster where none lies on another', () => {
  const theme = node('theme', 'pet', 'Theme', 0, 0)
  const three = statementFan(theme, statements(3), -Math.PI / 2)
  // Adding 0 turns -0 into 0, which toEqual tells apart.
  expect(three.nodes.map(({ x, y }) => [x, y].map((value) => Math.round(value) + 0))).toEqual([
    [-199, -24],
    [0, -200],
    [199, -24],
  ])
  expect(statementFan(theme, statements(10)).links[0]?.length).toBeCloseTo(480)

  const { nodes } = statementFan(theme, statements(40), Math.PI / 2)
  expect(nodes.every(({ compact, width }) => compact && width === 134)).toBe(true)
  // Compares each pair once; two overlap only when they are closer than 134 both across and down.
  const overlaps = nodes.flatMap((a, index) =>
    nodes.slice(index + 1).filter((b) => Math.abs(a.x - b.x) < 134 && Math.abs(a.y - b.y) < 134),
  )
  expect(overlaps).toEqual([])
  // 67 is half of 134, so even the upper edge of the topmost statement stays more than 83 below
  // the theme's centre.
  expect(Math.min(...nodes.map(({ y }) => y))).toBeGreaterThan(83 + 67)
})

const pets = [
  { id: 'a', name: 'Waiting' },
  { id: 'b', name: 'Holding on' },
]
/**
 * Gone names no theme in pets, so its statement and the one without a theme make up the two loose
 * ones.
 */
const said = [...statements(2, 'Waiting'), ...statements(1, 'Gone'), ...statements(1)]
const anna = { title: 'Anna', participantId: 'i1', pets, statements: said, allStatements: false }

test('the map of an interview shows its themes, and the statements of those that are open', () => {
  const closed = caseGraph(anna)
  expect(ids(closed)).toEqual(['a', 'b', 'loose'])
  expect(closed.nodes[2]).toMatchObject({ label: 'Not yet in a theme', count: 2 })
  // Without loose statements there are two groups, at the ends of the half circle: 210 to either
  // side, at height 220.
  const sorted = { ...anna, statements: said.slice(0, 2) }
  expect(place(caseGraph(sorted), 'a')).toEqual([-210, 220])
  expect(place(caseGraph(sorted), 'b')).toEqual([210, 220])
  expect(caseGraph({ ...anna, pets: [], statements: [] }).nodes).toEqual([])

  const inWaiting = ['a', 'es:Waiting0', 'es:Waiting1', 'b', 'loose']
  expect(ids(caseGraph({ ...anna, focused: 'a' }))).toEqual(inWaiting)
  expect(ids(caseGraph({ ...anna, opened: ['a'] }))).toEqual(inWaiting)
  // Folding by hand outweighs both allStatements and focused; only the revealed key still shows.
  const folded = { ...anna, allStatements: true, focused: 'a', collapsed: ['a', 'loose'] }
  expect(ids(caseGraph({ ...folded, revealedKeys: ['Waiting1'] }))).toEqual([
    ...['a', 'es:Waiting1', 'b', 'loose'],
  ])
})

const pet = (id: string, participantId: string, get = ''): MapPet => ({
  ...{ id, name: `Theme ${id}`, get, participantId },
})
/**
 * Ben's theme comes before Anna's, so sorting by interview shows in the result. Theme 3 has no
 * interview, and that of theme 4 isn't among the participants.
 */
const study: GroupGraphParts = {
  participants: [
    { id: 'i1', label: 'Anna' },
    { id: 'i2', label: 'Ben' },
  ],
  pets: [pet('1', 'i2', 'Time'), pet('2', 'i1', 'Time'), pet('3', ''), pet('4', 'gone')],
  gets: [],
  statements: [
    { ...{ tid: 'i1', key: 's', text: '', quote: '' }, pet: 'Theme 2' },
    { ...{ tid: 'i2', key: 's', text: '', quote: '' }, pet: 'Theme 1' },
    { ...{ tid: 'i2', key: 't', text: '', quote: '' }, pet: '' },
  ],
  allStatements: false,
  colourOf: () => 0,
}
const grouped = { ...study, gets: [{ id: 'g', name: 'Time' }] }

test('without group themes, every participant stands among their themes', () => {
  const graph = groupGraph(study)
  expect(ids(graph)).toEqual([
    ...['case:i1', 'pet:2', 'case:i2', 'pet:1'],
    ...['case:unassigned', 'pet:3', 'case:gone', 'pet:4'],
  ])
  const [unassigned, gone] = ['case:unassigned', 'case:gone'].map((id) =>
    graph.nodes.find((one) => one.id === id),
  )
  expect(unassigned).toMatchObject({ label: 'Case not assigned' })
  expect(unassigned).not.toHaveProperty('participantIndex')
  expect(gone).toMatchObject({ label: 'Interview unavailable', participantId: 'gone' })
})

test('group themes stand above their personal themes, in the order of the interviews', () => {
  const graph = groupGraph({ ...grouped, revealedIds: ['es:i2:t'] })
  expect(ids(graph)).toEqual([
    ...['get:g', 'pet:2', 'pet:1', 'pet:3', 'pet:4'],
    ...['case:i1', 'case:i2', 'case:unassigned', 'case:gone', 'es:i2:t'],
  ])
  // Links from participants to themes are added last, in the order of pets.
  expect(graph.links.at(-1)).toMatchObject({ source: 'case:gone', target: 'pet:4' })
  const five = Array.from({ length: 5 }, (_, index) => pet(`${index}`, 'i1', 'Time'))
  // The fifth theme is alone in the second row: no offset, and 90 + 195 = 285.
  expect(place(groupGraph({ ...grouped, pets: five }), 'pet:4')).toEqual([0, 285])
})

/**
 * The ids follow the drawing, where Anna's theme 2 comes before Ben's theme 1.
 */
const unfolded: [when: string, parts: Partial<GroupGraphParts>, shown: string[]][] = [
  ['nothing is in focus', { allStatements: true }, ['es:i1:s', 'es:i2:s']],
  ['only themes are shown', {}, []],
  ['a theme is in focus', { allStatements: true, focus: 'pet:1' }, ['es:i2:s']],
  ['a statement is in focus', { focus: 'es:i1:s' }, ['es:i1:s']],
  ['a participant is in focus', { allStatements: true, focus: 'case:i1' }, ['es:i1:s']],
  ['the theme was folded by hand', { focus: 'pet:1', collapsed: ['pet:1'] }, []],
  ['another was unfolded by hand', { focus: 'pet:1', opened: ['pet:2'] }, ['es:i1:s', 'es:i2:s']],
]
for (const [when, parts, shown] of unfolded) {
  test(`statements on the map of all interviews when ${when}`, () => {
    const graph = groupGraph({ ...grouped, ...parts })
    expect(ids(graph).filter((id) => id.startsWith('es:'))).toEqual(shown)
  })
}
