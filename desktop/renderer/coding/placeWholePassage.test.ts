/*
 * Checks the order in which the card tries its sides, and its limits at the window's foot, for
 * rows 40 pixels high.
 */
import { expect, test } from 'vitest'
import { placeWholePassage } from './placeWholePassage'

const window = { width: 1000, height: 800 }
const card = { width: 360, height: 200 }

/**
 * In the first case the left has room, as 400 − 360 − 12 = 28 is at least 8.
 */
const cases: [rule: string, row: number[], place: [left: number, top: number]][] = [
  ['on the left', [400, 900, 100], [28, 100]],
  ['on the right, where the left has no room', [20, 600, 100], [612, 100]],
  ['inside the window at its foot', [400, 900, 780], [28, 592]],
  ['below, where neither side has room', [300, 700, 100], [300, 148]],
  ['below, inside the right edge', [370, 990, 100], [370, 148]],
  ['below, as far as the foot lets it', [300, 700, 700], [300, 592]],
]
for (const [rule, [left = 0, right = 0, top = 0], place] of cases) {
  test(rule, () => {
    const row = { left, right, top, bottom: top + 40, width: right - left, height: 40 }
    // Compares by position, so `placeWholePassage` has to return `left` before `top`.
    expect(Object.values(placeWholePassage(row, card, window))).toEqual(place)
  })
}
