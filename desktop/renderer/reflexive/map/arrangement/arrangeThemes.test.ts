/*
 * Checks how themes and their codes get their places, from the reading order to maps that already
 * have some. makeMap turns a short sketch into themes, codes, a graph and the hints, so the tests
 * run the real graph and arrangement together. Calling arrange without places tests a fresh map;
 * passing places tests what is kept and what is fitted in.
 */
import { expect, test } from 'vitest'
import { makeCode } from '../../../../testing/makeCode'
import { makeReflexiveTheme } from '../../../../testing/makeReflexiveState'
import { codeNodeId } from '../../../map/codeNodes'
import type { MapPlaces } from '../../../map/MapGraph'
import { holdersOf, thematicGraph } from '../thematicGraph'
import { arrangeThemes } from './arrangeThemes'
import { boxAt, overlaps } from './boxes'
import { orderThemes } from './orderThemes'
import type { ThemeHints } from './ThemeHints'

const view = { width: 900, height: 650, spacing: 40 }

/**
 * Each letter of the second entry is the id of one code, so "ab" stands for the codes a and b.
 */
type Sketch = [id: string, codes: string, parentId?: string]

function makeMap(
  sketch: readonly Sketch[],
  open: string[] = [],
  relations: ThemeHints['relations'] = [],
) {
  const themes = sketch.map(([id, codes, parentId]) =>
    makeReflexiveTheme({ id, parentId, codeIds: [...codes] }),
  )
  // A letter used by several themes becomes one code, which is how a sketch makes shared codes.
  const ids = new Set(themes.flatMap(({ codeIds }) => codeIds))
  const codes = [...ids].map((id) => makeCode({ id, name: id }))
  const { nodes } = thematicGraph({ themes, codes, open: new Set(open) })
  const holders = [...holdersOf({ themes, codes })]
  // The holders are keyed anew by node id, since the arrangement knows codes as nodes.
  const arrange = arrangeThemes({
    order: orderThemes(themes).map(({ id }) => id),
    holders: new Map(holders.map(([id, themes]) => [codeNodeId(id), themes.map(({ id }) => id)])),
    parents: new Map(sketch.flatMap(([id, , parentId]) => (parentId ? [[id, parentId]] : []))),
    relations,
  })
  return { nodes, arrange: (known: MapPlaces = {}) => arrange(nodes, known, view) }
}

test('themes are read with their parts, then by what they have in common', () => {
  const themes = [
    { id: 'D', codeIds: ['g', 'x'] },
    { id: 'C', codeIds: ['f', 'g', 'h'] },
    { id: 'B', codeIds: ['f', 'g', 'h', 'i'], parentId: 'A' },
    { id: 'A', codeIds: ['a', 'b', 'c', 'd', 'e'] },
  ]
  expect(orderThemes(themes).map(({ id }) => id)).toEqual(['A', 'B', 'C', 'D'])
})

test('a fresh map has room for every card and code', () => {
  const { nodes, arrange } = makeMap(
    [
      ['A', 'abcdefgh'],
      ['B', 'hij', 'A'],
      ['C', 'klm'],
      ['D', ''],
    ],
    ['A', 'B', 'C'],
  )
  const places = arrange()
  const boxes = nodes.map((node) => boxAt(node, places[node.id] ?? { x: Number.NaN, y: 0 }))
  // Each pair is compared once: 17 boxes make 136 pairs.
  const meeting = boxes.flatMap((box, at) =>
    boxes.slice(at + 1).filter((other) => overlaps(box, other)),
  )
  // Four cards and the 13 letters from a to m; h is held by A and B but counts once.
  expect(boxes).toHaveLength(17)
  expect(meeting).toEqual([])
})

test('a few small themes stand below each other, around the middle', () => {
  const places = makeMap([
    ['A', ''],
    ['B', ''],
    ['C', ''],
  ]).arrange()
  // The score of a fresh map is capped at 1, so when one column fits at full size, more columns
  // can't beat it.
  expect(Object.values(places).map(({ x }) => x)).toEqual([0, 0, 0])
  expect(places.B?.y).toBeCloseTo(0)
})

test('cards that have a place stay there, and new codes go where there is room', () => {
  const { arrange } = makeMap(
    [
      ['A', 'ab'],
      ['B', ''],
    ],
    ['A'],
  )
  // B stands right under A, in the way of codes that would hang there.
  const known = { A: { x: 0, y: 0 }, B: { x: 0, y: 120 } }
  const places = arrange(known)
  expect(places).toMatchObject(known)
  // Below stands another card.
  expect(places['code:a']?.x).toBeGreaterThan(136)
})

test('codes that come one by one continue the row below their card', () => {
  // Each round passes its places on as known to a map with one more code, so just that code is
  // new.
  const places = ['a', 'ab', 'abc', 'abcd'].reduce<MapPlaces>(
    (known, codes) => makeMap([['A', codes]], ['A']).arrange(known),
    {},
  )
  // A missing place gets x 1, which fails the check for zeros below.
  const row = ['A', 'code:a', 'code:b', 'code:c', 'code:d'].map(
    (id) => places[id] ?? { x: 1, y: 0 },
  )
  expect(row.map(({ x }) => Math.round(x))).toEqual([0, 0, 0, 0, 0])
  expect(row.map(({ y }) => y)).toEqual(row.map(({ y }) => y).sort((one, other) => one - other))
})

test('wherever a card was dragged to, its next code finds a place', () => {
  const [before, after] = ['a', 'ab'].map((codes) => makeMap([['A', codes]], ['A']))
  // Steps of a tenth bring in fractions that floating point can't hold exactly, so a box moved
  // just clear of another may still seem to touch it.
  const places = Array.from({ length: 300 }, (_, tenths) => {
    const known = before?.arrange({ A: { x: 0, y: tenths / 10 } })
    return after?.arrange(known)['code:b']
  })
  expect(places).not.toContain(undefined)
})

test('columns leave room for what is said between their cards', () => {
  const sketch = [...'ABCDEF'].map((id): Sketch => [id, ''])
  // Gives the distance from A to B without its sign, as either may stand on the left, and how far
  // C is shifted from A.
  const wayTo = (relations: ThemeHints['relations']) => {
    const { A, B, C } = makeMap(sketch, [], relations).arrange()
    return [Math.abs((B?.x ?? 0) - (A?.x ?? 0)), (C?.x ?? 0) - (A?.x ?? 0)]
  }
  // Cards of 272 and a gap of 56 put the centres 328 apart; C starts the second row, right under
  // A.
  expect(wayTo([])).toEqual([328, 0])
  const [beside = 0, below] = wayTo([{ from: 'B', to: 'A', label: 'is what is left after' }])
  // The distance runs from centre to centre, so beyond one card's width more than 130 must be left
  // for the label.
  expect(beside).toBeGreaterThan(272 + 130)
  expect(below).toBe(0)
})

test('a code of two themes stands between them', () => {
  const { arrange } = makeMap(
    [
      ['A', 'ab'],
      ['B', 'b'],
    ],
    ['A'],
  )
  // Both cards are known and stay, and the shared code lands halfway between 0 and 600.
  const places = arrange({ A: { x: 0, y: 0 }, B: { x: 600, y: 0 } })
  expect(places['code:b']).toEqual({ x: 300, y: 0 })
})

test('a map without cards gives no places', () => {
  expect(makeMap([]).arrange()).toEqual({})
})
