/*
 * Lays out maps from none to 5,600 nodes and checks what a reader needs of them: room between
 * nodes, a handy outline, codes near their themes, and links between themes that stay apart. The
 * larger maps come from one builder, which places codes without regard to their themes, so a good
 * result can't be left over from the start.
 */
import { expect, test } from 'vitest'
import { makeMapNode } from '../../testing/makeMapNode'
import { LINK_LABEL_CHIP, mapLinkLabelPlacement } from './linkGeometry'
import { type MapBody, mapBodyShape, spaceBetween } from './MapBody'
import type { MapLink, MapNode } from './MapGraph'
import { boxAround } from './mapCamera'
import { tidyMap } from './tidyMap'

const tidy = (nodes: MapNode[], links: MapLink[] = [], spacing = 40) =>
  tidyMap(nodes, links, 900, 650, spacing)
const link = (source: string, target: string): MapLink => ({ source, target, length: 240 })
const large = { width: 166, height: 166 }

test('single nodes stand side by side around the middle, farther apart with more spacing', () => {
  expect(tidy([])).toEqual([])
  expect(tidy([makeMapNode('a', 70, 9)])).toMatchObject([{ x: 0, y: 0, homeX: 0, vx: 0 }])
  const two = [makeMapNode('b', 0, 0, large), makeMapNode('a', 0, 0, large)]
  // Both start on the same point and end 254 apart, in the order they were given; the link to a
  // missing node changes nothing.
  expect(tidy(two, [link('a', 'gone')])).toMatchObject([
    { id: 'b', x: 127 },
    { id: 'a', x: -127 },
  ])
  // Spacing has no more effect beyond 100: there the two stand 302 apart, against 254 with a
  // spacing of 40.
  expect(tidy(two, [], 150)).toEqual(tidy(two, [], 100))
  expect(tidy(two, [], 100)[0]?.x).toBe(151)
})

/** Themes in a row, each related to the next one, with their codes in rows far below. */
function study(themes: number, codes: number, isRing = false): [MapNode[], MapLink[]] {
  const heads = Array.from({ length: themes }, (_, at) => makeMapNode(`t${at}`, 300 * at, 0, large))
  const others = Array.from({ length: codes }, (_, at) =>
    makeMapNode(`c${at}`, 205 * (at % 7), 300 + 205 * Math.floor(at / 7)),
  )
  // Steps of 7 give neighbours in a row different themes: with 4 themes, the first codes go to t0,
  // t3, t2 and t1.
  const links = others.map(({ id }, at) => link(`t${(at * 7) % themes}`, id))
  const related = heads.map(({ id }, at) => link(id, `t${(at + 1) % themes}`))
  // Without its last relation, which leads back to t0, the ring becomes a row.
  return [
    [...heads, ...others],
    [...links, ...(isRing ? related : related.slice(0, -1))],
  ]
}

for (const [themes, codes, isRing] of [
  [4, 40, true],
  [12, 288, true],
  [20, 280, false],
  [60, 5540, true],
  [60, 5540, false],
] as const) {
  test(`${themes} themes related in a ${isRing ? 'ring' : 'row'} with ${codes} codes all have room, and can be kept`, () => {
    const bodies = tidy(...study(themes, codes, isRing))
    const shapes = bodies.map(mapBodyShape)
    // Every pair would be too many for 5,600 bodies, so the first 400 are compared with all; the
    // maps of up to 300 nodes are covered in full.
    const touching = bodies.slice(0, 400).flatMap((one, at) =>
      bodies.filter((other, to) => {
        const [shape, otherShape] = [shapes[at], shapes[to]]
        // Takes each pair once, and no body with itself.
        if (to <= at || !shape || !otherShape) return false
        return spaceBetween(shape, otherShape, other.x - one.x, other.y - one.y) < 15.9
      }),
    )
    expect(touching).toEqual([])
    const { width, height } = boxAround(bodies)
    expect(Math.max(width, height)).toBeLessThan(40_000)
    expect(width / height).toBeGreaterThan(0.6)
    expect(width / height).toBeLessThan(2.5)
  })
}

test('no code is left behind by its theme, wherever it stood before', () => {
  // Code c5, for one, starts at (1025, 300) and its theme t11 at (3300, 0), about 2,295 apart.
  const [nodes, links] = study(12, 48)
  const bodies = new Map(tidy(nodes, links).map((body) => [body.id, body]))
  const lengths = links.map(({ source, target }) => {
    const [one, other] = [bodies.get(source), bodies.get(target)]
    // A body that got lost makes the maximum NaN, which fails the comparison below.
    return one && other ? Math.hypot(other.x - one.x, other.y - one.y) : Number.NaN
  })
  expect(Math.max(...lengths)).toBeLessThan(500)
})

type Ends = readonly [from: string, to: string]

test('the links between related themes do not cross, and have room for their names', () => {
  const [nodes, links] = study(4, 7)
  const codeLinks = links.filter(({ target }) => target.startsWith('c'))
  // These replace the row that the builder made, and form a chain from t1 over t2 and t0 to t3.
  const relations = [link('t0', 't2'), link('t1', 't2'), link('t3', 't0')]
  const named = relations.map((relation) => ({ ...relation, label: 'ends' }))
  const bodies = tidy(nodes, [...codeLinks, ...named])
  const at = (id: string) => bodies.find((body) => body.id === id) as MapBody
  for (const { source, target } of relations) {
    expect(mapLinkLabelPlacement(at(source), at(target), LINK_LABEL_CHIP).fits).toBe(true)
  }
  const isLeftOf = (id: string, [from, to]: Ends) => {
    const [a, b, point] = [at(from), at(to), at(id)]
    // The sign of the cross product tells the side: for a way from (0, 0) to (10, 0), the point
    // (5, -5) gives -50 < 0, so true.
    return (b.x - a.x) * (point.y - a.y) < (b.y - a.y) * (point.x - a.x)
  }
  // True if both ends of one link lie on the same side of the line through the other, which rules
  // out a crossing.
  const areApart = (one: Ends, other: Ends) => isLeftOf(one[0], other) === isLeftOf(one[1], other)
  // The only two relations without a theme in common; the other pairs meet in t2 or t0 anyway.
  const [before, after] = [['t1', 't2'] as const, ['t3', 't0'] as const]
  expect(areApart(before, after) || areApart(after, before)).toBe(true)
})
