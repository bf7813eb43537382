/*
 * Checks which share of a straight link its name gets and how much room it finds there, with nodes
 * 184 wide whose own names block a box 0.8 as wide.
 */
import { expect, test } from 'vitest'
import type { ShownBody } from '../linkGeometry'
import { spotsOfLabels } from './spotsOfLabels'

const circle = (x: number, y: number): ShownBody => ({ x, y, width: 184, height: 184 })
const label = 'makes room for'
const [left, right, top, foot] = [circle(0, 0), circle(500, 0), circle(250, -250), circle(250, 250)]

const spots = (links: [ShownBody, ShownBody][], others: ShownBody[] = []) => {
  const named = links.map((ends, at) => ({ key: `${at}`, label, ends }))
  // Only bodies in this list keep their names free, so the ends have to be in it; an end that two
  // links share counts once.
  return [...spotsOfLabels(named, [...new Set(links.flat()), ...others]).values()]
}

test('the name of a link stands in its middle where nothing else is', () => {
  const [spot] = spots([[left, right]])
  expect(spot?.share).toBe(0.5)
  // Between the names at both ends.
  expect(spot?.room).toBeCloseTo(500 - 0.8 * 184)
})

test('where two links cross, the second name moves along its own', () => {
  const [first, second] = spots([
    [left, right],
    [top, foot],
  ])
  // Links choose in the order given: this name takes (250, 0), which is the middle of the second
  // link too.
  expect(first?.share).toBe(0.5)
  expect(second?.share).toBe(0.26)
})

test('a name that has no room leaves what others need', () => {
  // The middle has 2 * 150 - 147.2 = 152.8 of room, and a step to either side brings one end
  // nearer, so 0.5 stays best.
  const near = circle(300, 0)
  expect(spots([[left, near]])[0]).toEqual({ share: 0.5, room: expect.closeTo(300 - 0.8 * 184) })
  const card = { x: 250, y: 0, width: 60, height: 60 }
  expect(spots([[left, right]], [card])[0]?.share).not.toBe(0.5)
})
