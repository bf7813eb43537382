/*
 * Checks on which side of the chosen words the tools stand, and where, in a pane from 100 to 700
 * down the window.
 */
import { expect, test } from 'vitest'
import { placeTools } from './placeTools'

const box = (left: number, top: number, right: number, bottom: number) => ({
  ...{ left, top, right, bottom },
  ...{ width: right - left, height: bottom - top },
})
const pane = box(0, 100, 1000, 700)
const text = box(200, 300, 700, 340)
const words = box(250, 300, 400, 320)
const size = { width: 200, height: 38 }

test('tools stand in the margin where it has room for them', () => {
  const chosen = { pane, text, first: words, last: words }
  // The margin runs from 700 + 18 = 718 to 1000 − 10, which leaves 272; tools 300 wide would end
  // at 1018.
  expect(placeTools(chosen, size, true)).toEqual({
    ...{ left: 718, top: 294, maxWidth: 272, side: 'margin' },
  })
  expect(placeTools(chosen, { ...size, width: 300 }, true).side).toBe('below')
  expect(placeTools(chosen, size, false)).toMatchObject({ left: 250, top: 326, side: 'below' })
})

test('at the foot of the text they go above the words', () => {
  const last = box(250, 660, 400, 680)
  // 680 + 38 + 8 passes the foot at 700, so the top is 660 − 38 − 6 = 616.
  expect(placeTools({ pane, text, first: last, last }, size, false)).toMatchObject({
    ...{ top: 616, side: 'above' },
  })
})
