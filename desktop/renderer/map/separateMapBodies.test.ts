/*
 * Checks that separateMapBodies moves bodies in place until the gap lies between their outlines,
 * and returns how far it had to shift them. Pairs pin down the exact numbers, and crowds show that
 * repeated calls come to rest with nobody too near.
 */
import { expect, test } from 'vitest'
import { makeMapNode } from '../../testing/makeMapNode'
import { MAP_BUBBLE_GAP, type MapBody, mapBodyShape, restingBody, spaceBetween } from './MapBody'
import { separateMapBodies } from './separateMapBodies'

const card = { width: 220, height: 88 }
const circle = (id: string, x: number, fields: Partial<MapBody> = {}): MapBody => ({
  ...restingBody(makeMapNode(id, x)),
  ...fields,
})

/**
 * Two free circles each go 8.005, which leaves their middles 116.01 apart; beside a held one the
 * other goes the whole 16.01. Cards 220 wide end 236.01 apart, again with 16.01 between them.
 * Circles around those cards would be about 237 across and push them further.
 */
const pairs: [rule: string, bodies: [MapBody, MapBody], places: [number, number], shift: number][] =
  [
    ['share the way', [circle('a', 0), circle('b', 100)], [-8.005, 108.005], 8.005],
    ['stay where they are clear', [circle('a', 0), circle('b', 200)], [0, 200], 0],
    ['keep out of the way', [circle('a', 0, { held: true }), circle('b', 100)], [0, 116.01], 16.01],
    [
      'overlap when both are held',
      [circle('a', 0, { held: true }), circle('b', 100, { held: true })],
      [0, 100],
      0,
    ],
    [
      'count by their outline, not a circle around it',
      [circle('a', 0, card), circle('b', 200, card)],
      [-18.005, 218.005],
      18.005,
    ],
  ]
for (const [rule, bodies, places, shift] of pairs) {
  test(`two bodies ${rule}`, () => {
    expect(separateMapBodies(bodies)).toBeCloseTo(shift, 6)
    bodies.forEach(({ x }, at) => void expect(x).toBeCloseTo(places[at] as number, 6))
  })
}

// Otherwise its speed of 6 would carry it into the held body again with the next step.
test('a body that moved into another one stops there', () => {
  const bodies = [circle('a', 0, { vx: 6 }), circle('b', 100, { held: true })]
  separateMapBodies(bodies)
  expect(bodies[0]?.vx).toBe(0)
})

const overlaps = (bodies: readonly MapBody[]) =>
  bodies.flatMap((one, at) =>
    bodies.slice(at + 1).filter((other) => {
      const [dx, dy] = [other.x - one.x, other.y - one.y]
      // Bodies count as overlapping before they touch, as soon as the gap is short by more than
      // 0.006.
      const space = spaceBetween(mapBodyShape(one), mapBodyShape(other), dx, dy)
      return space < MAP_BUBBLE_GAP - 0.006
    }),
  )

/** In rows of 20 that overlap, with cards of all sizes among them. */
const crowd = (count: number) =>
  Array.from({ length: count }, (_, at) =>
    restingBody({
      ...makeMapNode(`${at}`, (at % 20) * 95, Math.floor(at / 20) * 95),
      ...(at % 7 === 0 && { width: 100 + (at % 5) * 30, height: 88 }),
    }),
  )

// On one spot there is no direction to push in, so one has to be chosen without chance. Both sets
// are made anew, because separating changes them.
test('bodies on one spot part the same way each time', () => {
  const [first, second] = [0, 0].map(() => ['a', 'b', 'c', 'd'].map((id) => circle(id, 5)))
  separateMapBodies(first as MapBody[])
  separateMapBodies(second as MapBody[])
  expect(first).toEqual(second)
  expect(overlaps(first as MapBody[])).toEqual([])
})

for (const count of [200, 600]) {
  test(`${count} crowded bodies end apart`, () => {
    const bodies = crowd(count)
    // One call may not be enough for a crowd, as pushing one pair apart can press another
    // together. It stops once nobody is shifted, or after 20 calls.
    for (let calls = 0; calls < 20 && separateMapBodies(bodies) > 0; calls++);
    expect(overlaps(bodies)).toEqual([])
  })
}
