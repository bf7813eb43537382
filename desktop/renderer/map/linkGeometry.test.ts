/*
 * Checks link geometry with round numbers that can be followed by hand: how far edges reach, where
 * straight and bent links end, and where their labels go. The last test covers how words are
 * shortened.
 */
import { expect, test } from 'vitest'
import {
  LINK_LABEL_CHIP,
  mapCurve,
  mapCurveLabelSpot,
  mapCurvePoint,
  mapLinkEdgeReach,
  mapLinkLabelPlacement,
} from './linkGeometry'
import { shorten, shortenMapLinkLabel } from './mapWords'

const circle = (x: number, y = 0) => ({ x, y, width: 100, height: 100 })
const card = { width: 220, height: 88 }
const diagonal = Math.SQRT1_2

/**
 * Halves of 50 and 50.4 differ by less than 0.5 and count as a circle. Towards the corner, the
 * card's lower half decides: 44 / 0.7071 = 62.225.
 */
const reaches: [
  what: string,
  size: { width: number; height: number },
  way: [number, number],
  reach: number,
][] = [
  ['a circle', circle(0), [diagonal, diagonal], 50],
  ['almost a circle', { width: 100, height: 100.8 }, [0, 1], 50],
  ['a card, sideways', card, [1, 0], 110],
  ['a card, down', card, [0, 1], 44],
  ['a card, to its corner', card, [diagonal, diagonal], 62.225],
]
for (const [what, size, [x, y], reach] of reaches) {
  test(`the edge of ${what}`, () => expect(mapLinkEdgeReach(size, x, y)).toBeCloseTo(reach, 2))
}

test('a label stands in the middle of what shows of its link, if that is long enough', () => {
  const place = (x: number) => mapLinkLabelPlacement(circle(0), circle(x), LINK_LABEL_CHIP)
  // Each end takes a radius of 50 and a clearance of 3, so 300 - 106 = 194 has room for the chip's
  // 96, while 150 - 106 = 44 has not.
  expect(place(300)).toEqual({ x: 150, y: 0, gap: 194, fits: true })
  expect(place(150)).toEqual({ x: 75, y: 0, gap: 44, fits: false })
  expect(place(0)).toEqual({ x: 0, y: 0, gap: 0, fits: false })
})

test('a leaning link bends downwards to the right, and its label avoids the nodes', () => {
  const [a, b] = [circle(0), circle(1000)]
  expect(mapCurve(a, b, 0)).toEqual({
    start: { x: 53, y: 0 },
    control: { x: 500, y: 0 },
    end: { x: 947, y: 0 },
  })
  const curve = mapCurve(a, b, 0.12)
  expect(curve.control).toEqual({ x: 500, y: 120 })
  const middle = mapCurvePoint(curve, 0.5)
  expect(mapCurveLabelSpot(curve, LINK_LABEL_CHIP, [a, b])).toEqual(middle)
  // It covers the middle spot. At 0.42 the label is about 72 to the left, just past the 68 where
  // half of 96 and half of 40 would touch; a width of 100 would still overlap there.
  const between = { ...circle(middle.x, middle.y), width: 40 }
  expect(mapCurveLabelSpot(curve, LINK_LABEL_CHIP, [a, b, between])).toEqual(
    mapCurvePoint(curve, 0.42),
  )
})

test('words are cut where a chip or a node ends', () => {
  expect(shortenMapLinkLabel('  leads \n to ')).toBe('leads to')
  // No space is left before the ellipsis.
  expect(shortenMapLinkLabel(`${'a'.repeat(27)} bc`)).toBe(`${'a'.repeat(27)}…`)
  expect(shorten('a'.repeat(65))).toBe('a'.repeat(65))
  // The wave takes two code units and must go as a whole, not be cut in half.
  expect(shorten(`${'a'.repeat(64)}🌊`)).toBe(`${'a'.repeat(64)}…`)
})
