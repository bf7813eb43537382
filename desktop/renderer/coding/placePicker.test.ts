/*
 * Checks `placePicker` in a pane of 1000 by 600 pixels, with chosen words at different heights and
 * content that is 360 high.
 */
import { expect, test } from 'vitest'
import { placePicker } from './placePicker'

const box = (left: number, top: number, right: number, bottom: number) => ({
  ...{ left, top, right, bottom },
  ...{ width: right - left, height: bottom - top },
})
const pane = box(0, 100, 1000, 700)
const text = box(200, 300, 700, 340)
const at = (top: number) => ({
  ...{ pane, text },
  ...{ first: box(250, top, 400, top + 20), last: box(250, top, 400, top + 20) },
})

test('the picker stands under the words, a little wider than their text', () => {
  expect(placePicker(at(200), 360)).toEqual({
    ...{ left: 181, top: 228, width: 538, maxHeight: 440, above: false },
  })
})

test('words near the foot have it above them, never too low to be used', () => {
  expect(placePicker(at(640), 360)).toMatchObject({ above: true, top: 272, maxHeight: 440 })
  // With 10 pixels below and 0 above, below wins; the picker is then moved up to 700 − 8 − 360 =
  // 332, over the words.
  const whole = { ...at(110), last: box(250, 660, 400, 680) }
  expect(placePicker(whole, 360)).toMatchObject({ top: 332, maxHeight: 440 })
  // This pane is 140 high, and 140 − 16 = 124 is raised to the floor of 200.
  const low = { ...at(150), pane: box(0, 100, 1000, 240) }
  expect(placePicker(low, 360).maxHeight).toBe(200)
})
