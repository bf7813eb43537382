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
  [
    'lined up with the end edge when it does not fit from the start',
    [800, 100],
    200,
    { align: 'either' },
    { left: 660, top: 134, above: false },
  ],
  [
    'over the middle',
    [500, 300],
    20,
    { side: 'above', align: 'middle' },
    { left: 430, top: 276, above: true },
  ],
  [
    'on the right, with the feet level',
    [50, 700],
    200,
    { side: 'right', align: 'end', gap: 8 },
    { left: 158, top: 530, above: false },
  ],
  [
    'on the right, and never under the foot of the window',
    [50, 780],
    200,
    { side: 'right', align: 'end' },
    { left: 154, top: 592, above: false },
  ],
  [
    'over its anchor rather than on the other side',
    [50, 700],
    200,
    { tight: 'stay' },
    { left: 50, top: 592, above: false },
  ],
  [
    'over its anchor rather than scroll',
    [50, 300],
    700,
    { tight: 'cover' },
    { left: 50, top: 92, above: false },
  ],
  [
    'below while there is room enough, though it scrolls',
    [50, 450],
    380,
    { enough: 260 },
    { left: 50, top: 484, maxHeight: 308, above: false },
  ],
]

for (const [rule, at, height, options, place] of cases) {
  test(rule, () => {
    expect(placeBeside(anchorAt(...at), { width: 240, height }, window, options)).toEqual(place)
  })
}
