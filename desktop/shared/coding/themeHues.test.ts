import { expect, test } from 'vitest'
import { nextCodeColour, savedCodeColour, swatchChoices } from './codeColours'
import { statementDot } from './statementDot'
import { assignThemeHues, themeHue, themeHues } from './themeHues'

const slots = (ids: string) => [...assignThemeHues([...ids]).values()]

test('the first eight themes get a hue each, by their ids alone', () => {
  expect(['', 'abc'].map(themeHue)).toEqual([5, 3])
  expect(slots('abcdefghi')).toEqual([4, 5, 2, 3, 0, 1, 6, 7, 4])
  expect(slots('ai')).toEqual([4, 5])
})

test('a personal theme keeps a colour of its own', () => {
  const theme = (id: string, name: string, color?: string) => ({ id, name, color })
  const themes = [theme('a', 'Home'), theme('b', 'Waiting', 'ABC'), theme('c', 'Tea', 'red')]
  expect(Object.fromEntries(themeHues(themes))).toEqual({
    Home: '#7a4f9d',
    Waiting: '#aabbcc',
    Tea: '#2f8a86',
  })
})

const all = swatchChoices('').map(([, colour]) => colour)
const next: [rule: string, existing: (string | null)[], colour: string][] = [
  ['is the first one to begin with', [], '#9a4a3b'],
  ['is one that no code has', [' #9A4A3B ', '', null], '#4a6d8c'],
  ['is the one that the fewest have', [...all, '#9a4a3b'], '#4a6d8c'],
]
for (const [rule, existing, colour] of next) {
  test(`the colour of a new code ${rule}`, () => expect(nextCodeColour(existing)).toBe(colour))
}

test('a code without a colour gets one, and any other colour can be kept', () => {
  expect([savedCodeColour('abc', ' '), savedCodeColour('abc', ' #ABC ')]).toEqual([
    '#4a6d8c',
    '#ABC',
  ])
  expect(swatchChoices(' #ABCDEF ')[0]).toEqual(['Current colour', '#abcdef'])
  expect(swatchChoices('#9A4A3B')).toHaveLength(10)
})

test('a statement has the dot of its swatch, or its fill darkened', () => {
  expect(['#F3E4C2', '#ffffff', '', 'red'].map(statementDot)).toEqual([
    '#b8892f',
    '#b5b4b3',
    '#ac9862',
    '#b8892f',
  ])
})
