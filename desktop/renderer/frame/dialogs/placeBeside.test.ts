import { expect, test } from 'vitest'
import { type BesideOptions, type Placement, placeBeside } from './placeBeside'

const window = { width: 1000, height: 800 }
const anchorAt = (left: number, top: number) => ({
  left,
  top,
  right: left + 100,
  bottom: top + 30,
  width: 100,
  height: 30,
})

const cases: [
  rule: string,
  at: [left: number, top: number],
  height: number,
  options: BesideOptions,
  place: Placement,
][] = [
  ['below, from the start edge', [50, 100], 200, {}, { left: 50, top: 134, above: false }],
  [
    'lined up with the end edge',
    [500, 100],
    200,
    { align: 'end', gap: 6 },
    { left: 360, top: 136, above: false },
  ],
  ['inside the right edge', [950, 100], 200, {}, { left: 752, top: 134, above: false }],
  ['inside the left edge', [20, 100], 200, { align: 'end' }, { left: 8, top: 134, above: false }],
  ['above when only that has room', [50, 700], 200, {}, { left: 50, top: 496, above: true }],
  [
    'scrolls on the roomier side when neither has room',
    [50, 300],
    900,
    {},
    { left: 50, top: 334, maxHeight: 458, above: false },
  ],
  ['above when asked to', [50, 400], 200, { side: 'above' }, { left: 50, top: 196, above: true }],
  [
    'below when above was asked but has no room',
    [50, 100],
    200,
    { side: 'above' },
    { left: 50, top: 134, above: false },
  ],
]

for (const [rule, at, height, options, place] of cases) {
  test(rule, () => {
    expect(placeBeside(anchorAt(...at), { width: 240, height }, window, options)).toEqual(place)
  })
}
