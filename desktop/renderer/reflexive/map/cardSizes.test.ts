/*
 * Checks the sizes of cards and code pills against fixed pixels, using the estimate by letters. A
 * change to a letter width, line height or space in cardSizes therefore shows up here as another
 * number.
 */
import { expect, test } from 'vitest'
import { codePillSize, themeCardSize } from './cardSizes'

// Here nothing can be measured, and letters count for a usual width.
const words = (count: number) => 'word '.repeat(count)

/**
 * A name alone gives 11 + 21.25 + 27 + 10 = 69.25, rounded to 69.
 */
const cards: [what: string, name: string, concept: string, isSubtheme: boolean, height: number][] =
  [
    ['a name alone', 'Home', '', false, 69],
    ['a part of a theme', 'Home', '', true, 67],
    ['no name yet', '', '  ', false, 69],
    ['more words than are shown', words(90), words(90), false, 174],
  ]
for (const [what, name, concept, isSubtheme, height] of cards) {
  test(`a card is as high as its words: ${what}`, () => {
    expect(themeCardSize({ name, concept }, isSubtheme)).toEqual({
      width: isSubtheme ? 232 : 272,
      height,
    })
  })
}

test('a code is as wide as its name, up to three full lines', () => {
  expect(codePillSize('Rent')).toEqual({ width: 96, height: 30, lines: 1 })
  // Ten words are 49 letters once trimmed, about 329 pixels, which takes two lines of 262.
  expect(codePillSize(words(10))).toEqual({ width: 300, height: 46, lines: 2 })
  expect(codePillSize(words(90))).toEqual({ width: 300, height: 62, lines: 3 })
})
