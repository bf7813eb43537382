/*
 * Draws tokens on a real canvas and reads single pixels back, to check where pupils, glints, lids
 * and glasses end up. It also checks that an unknown token changes nothing, and how large a bitmap
 * is chosen for a given size and pixel ratio.
 */
import { expect, test } from 'vitest'
import { type DrawOptions, drawAvatar, tokenBitmap } from './drawAvatar'

const glasses = 'participant-avatar-07'

/** One cell is one pixel. */
function drawSmall(options: DrawOptions, token = glasses) {
  const canvas = document.createElement('canvas')
  // A size of 32 for 32 cells gives one pixel per cell only while the device pixel ratio is 1; the
  // coordinates below rely on that.
  drawAvatar(canvas, token, 32, options)
  const context = canvas.getContext('2d')
  return (x: number, y: number) => {
    const [red = 0, green = 0, blue = 0] = context?.getImageData(x, y, 1, 1).data ?? []
    return `#${[red, green, blue].map((one) => one.toString(16).padStart(2, '0')).join('')}`
  }
}

const pupil = '#3b342c'
const glint = '#fbf6ee'
const lid = '#b79a76'
/**
 * At rest the first pupil's glint is at (10, 14). A spin of 100 ms is step 1, which the second eye
 * takes backwards as step 7, right and up: from (20, 14) to (21, 13).
 */
const looks: [rule: string, options: DrawOptions, x: number, y: number, colour: string][] = [
  ['eyes at rest look ahead, with a glint', {}, 10, 14, glint],
  ['less than half a cell moves no pupil', { pupil: { dx: 0.49, dy: 0 } }, 12, 14, '#e7cdaa'],
  ['half a cell moves a pupil by one', { pupil: { dx: 0.5, dy: 0 } }, 12, 14, pupil],
  ['no pupil moves further than one cell', { pupil: { dx: -2, dy: 0 } }, 9, 14, glint],
  ['dizzy eyes roll apart', { spin: 100 }, 21, 13, glint],
  ['the roll has an end', { spin: 640 }, 10, 14, glint],
  ['closed eyes do not roll', { blink: true, spin: 100 }, 10, 15, lid],
]
for (const [rule, options, x, y, colour] of looks) {
  test(rule, () => expect(drawSmall(options)(x, y)).toBe(colour))
}

// Goes through all nine looks. The frame survives because its cells are drawn again after the
// pupils.
test('glasses stay whole wherever the eyes look', () => {
  for (const dx of [-1, 0, 1]) {
    for (const dy of [-1, 0, 1]) {
      const at = drawSmall({ pupil: { dx, dy } })
      const frame = [at(7, 14), at(13, 15), at(10, 12), at(21, 17)]
      expect(frame).toEqual(frame.map(() => '#6e655a'))
    }
  }
})

test('a text that is no token leaves the picture as it was', () => {
  const canvas = document.createElement('canvas')
  drawAvatar(canvas, 'cat:1;kind=grey', 64)
  const before = canvas.toDataURL()
  // The size differs from the first call on purpose: merely resizing the canvas would clear it and
  // change the picture.
  drawAvatar(canvas, 'participant-avatar-17', 34)
  expect(canvas.toDataURL()).toBe(before)
})

/**
 * 38 px at ratio 2 is 76 device pixels, or 2.375 per cell, rounded up to 3 and so 96. An
 * oversample below 1 counts as 1. `exact` holds only when the bitmap equals the device pixels
 * shown.
 */
const bitmaps: [size: number, ratio: number, oversample: number, px: number, exact: boolean][] = [
  [32, 2, 1, 64, true],
  [38, 2, 1, 96, false],
  [32, 1.25, 1, 64, false],
  [32, 1, 0.5, 32, true],
  [32, 1, 3, 96, false],
]
for (const [size, ratio, oversample, px, exact] of bitmaps) {
  test(`${size} px at ratio ${ratio}, ${oversample} times, takes cells of whole pixels`, () => {
    expect(tokenBitmap(size, ratio, 32, oversample)).toEqual({ cell: px / 32, px, exact })
  })
}
