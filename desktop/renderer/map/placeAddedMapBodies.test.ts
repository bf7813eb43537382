/*
 * Checks where nodes end up when a map is opened or gains some: known places are kept, newcomers
 * find room nearby, and hidden nodes follow their parent. Most tests go through `place`, which
 * first works out the known places from what was shown before and what was saved, then has the
 * bodies placed without links.
 */
import { expect, test } from 'vitest'
import { makeMapNode } from '../../testing/makeMapNode'
import { clearIncomingSpace } from './clearIncomingSpace'
import { knownPlaces, placesOf } from './knownPlaces'
import { restingBody } from './MapBody'
import type { MapNode, MapPlaces } from './MapGraph'
import { layPlacesOver } from './mapPositions'
import { placeAddedMapBodies } from './placeAddedMapBodies'

const place = (nodes: MapNode[], previous: MapNode[] = [], saved: MapPlaces = {}) => {
  return placeAddedMapBodies(nodes, [], knownPlaces(nodes, placesOf(previous), saved))
}

test('a newcomer goes the shortest way to where it has room', () => {
  const body = restingBody(makeMapNode('new', 7, 7))
  clearIncomingSpace(body, [restingBody(makeMapNode('old', 7, 7))])
  expect(body.x - 7).toBeCloseTo(116.02, 6)
  expect(body.y).toBe(7)
  // A second call with the same neighbour changes nothing: the place it found counts as free.
  clearIncomingSpace(body, [restingBody(makeMapNode('old', 7, 7))])
  expect(body.x - 7).toBeCloseTo(116.02, 6)
})

test('of 60 loose codes, the one made while the map was closed stands beside the others', () => {
  // The graph's own places run out to x = 295,000, while the 59 saved ones fill a grid from 0 to
  // 1,050. The last code has to land within 200 of that grid.
  const codes = Array.from({ length: 60 }, (_, at) => makeMapNode(`${at}`, 5000 * at, 300 * at))
  const arranged = codes.slice(0, 59).map((code, at) => ({
    ...code,
    x: 150 * (at % 8),
    y: 150 * Math.floor(at / 8),
  }))
  const bodies = place(codes, [], placesOf(arranged))
  expect(placesOf(bodies.slice(0, 59))).toEqual(placesOf(arranged))
  // Without a body the coordinates are NaN, which fails every comparison below.
  const [{ x, y } = { x: Number.NaN, y: Number.NaN }] = bodies.slice(-1)
  expect(x > -200 && x < 1250 && y > -200 && y < 1250).toBe(true)
})

const home = makeMapNode('home', 0, 0)
const child = (id: string, x: number, y: number, parent = 'home') =>
  makeMapNode(id, x, y, { parent })
const statements = [child('cold', 200, 0), child('late', -150, 150)]
const movedHome = { ...home, x: 900, y: 40 }

test('what is folded moves along with its theme, and comes back at the same distance', () => {
  const stored = layPlacesOver({}, placesOf([home, ...statements]))
  // Only the theme is shown here, so its way of 900 and 40 is added to both statements: `cold`
  // goes from 200, 0 to 1,100, 40.
  const folded = layPlacesOver(stored, placesOf([movedHome]))
  const back = placesOf(statements.map((node) => ({ ...node, x: node.x + 900, y: node.y + 40 })))
  expect(folded).toMatchObject(back)
  // In the same window, and after a restart.
  expect(placesOf(place([home, ...statements], [movedHome], folded))).toMatchObject(back)
  expect(placesOf(place([home, ...statements], [], folded))).toMatchObject(back)
  // From the record of another view, where the theme hadn't been moved.
  expect(placesOf(place([home, ...statements], [movedHome], stored))).toMatchObject(back)
})

/**
 * `away` is the distance from the theme at 900, 40. A child drawn 200 beside its parent in the
 * graph starts 200 beside the moved one. The last node has no parent and is brought in to the only
 * known point, the theme's own, from where it has to make way by 116.
 */
const seeds: [rule: string, node: MapNode, previous: MapNode[], saved: MapPlaces, away: number][] =
  [
    ['starts beside its parent', child('new', 200, 0), [movedHome], {}, 200],
    [
      'leaves its place for another parent',
      child('new', 200, 0),
      [movedHome, child('new', 5, 900, 'work')],
      { new: { x: 5, y: 900 } },
      200,
    ],
    [
      'ignores a place too far off',
      makeMapNode('new', 3000, 400),
      [movedHome],
      { new: { x: 20_000, y: 0 } },
      116,
    ],
  ]
for (const [rule, node, previous, saved, away] of seeds) {
  test(`a node that comes in ${rule}`, () => {
    const [theme, added] = place([home, node], previous, saved)
    expect(theme).toMatchObject({ x: 900, y: 40 })
    // A missing node would count as 0, 0 and give 901, which no row expects.
    expect(Math.round(Math.hypot((added?.x ?? 0) - 900, (added?.y ?? 0) - 40))).toBe(away)
  })
}
