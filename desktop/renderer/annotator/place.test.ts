/*
 * Checks by worked numbers where a panel at a point and the card beside chosen lines stand in a
 * window of 900 by 600 pixels.
 */
import { expect, test } from 'vitest'
import { placeAtPoint, placeCard } from './place'

const window = { width: 900, height: 600 }

/**
 * At the lower right, left is 900 − 16 − 340 = 544 and top 600 − 16 − 360 = 224.
 */
const points: [rule: string, x: number, y: number, left: number, top: number][] = [
  ['just below its point', 100, 100, 100, 108],
  ['inside the window at its lower right', 890, 590, 544, 224],
  ['inside the window at its upper left', -20, -20, 8, 8],
]
for (const [rule, x, y, left, top] of points) {
  test(`a panel opens ${rule}`, () => {
    expect(placeAtPoint({ x, y }, { width: 340, height: 360 }, window)).toEqual({ left, top })
  })
}

const line = (left: number, top: number) => ({ left, top, bottom: top + 20 })
/**
 * Below the last line: 145 + 6 = 151. In the second row 566 + 40 passes the limit of 592, so the
 * card goes above: 500 − 40 − 6 = 454.
 */
const lines: [rule: string, boxes: ReturnType<typeof line>[], left: number, top: number][] = [
  ['below the last of the chosen lines', [line(300, 100), line(50, 125)], 50, 151],
  ['above the first where there is no room below', [line(300, 500), line(50, 540)], 50, 454],
  ['at the top when the words fill the window', [line(700, -100), line(700, 580)], 548, 8],
  ['beside the pointer when the words are not seen', [], 200, 548],
]
for (const [rule, boxes, left, top] of lines) {
  test(`the card stands ${rule}`, () => {
    const card = { width: 340, height: 40 }
    expect(placeCard(boxes, { x: 200, y: 590 }, card, window)).toEqual({ left, top })
  })
}
