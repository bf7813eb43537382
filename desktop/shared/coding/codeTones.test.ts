/*
 * Checks the tones of words and dots under the three colour settings, against tones made directly
 * by the functions that codeTones builds on. Four codes share one page, and a theme holds the
 * first two, so that words can be compared within a theme and outside it.
 */
import { expect, test } from 'vitest'
import { codeTones } from './codeTones'
import { annotationTones, DENSITY_BASE, densityTones } from './markTones'
import { THEME_DOT_HUES } from './themeHues'

const page = { surface: '#ffffff', ink: '#2b2a26' }
const [red, blue, green, plum] = ['#9a4a3b', '#4a6d8c', '#5f7457', '#6d4a8c']
const codes = [red, blue, green, plum].map((color, place) => ({ id: `c${place}`, color }))
const themes = [{ id: 'theme', codeIds: ['c0', 'c1'] }]
const tones = (colours: 'code' | 'one' | 'theme') => codeTones({ codes, themes, colours, ...page })
const plain = (colour = '') => annotationTones(colour, page.surface, page.ink)

test('one code has its own colour, or that of its theme, or that of all', () => {
  expect(tones('code').ofWords(['c0'])).toEqual(plain(red))
  expect(tones('one').ofWords(['c0'])).toEqual(plain(DENSITY_BASE))
  // Which hue the theme gets is left open: its fill need only be among those of the theme hues.
  const ofTheme = THEME_DOT_HUES.map(plain).map(({ fill }) => fill)
  expect(ofTheme).toContain(tones('theme').ofWords(['c0']).fill)
  expect(tones('theme').ofWords(['c2'])).toEqual(plain(green))
})

test('several codes are stripes, deeper where all have one colour, and one where they share it', () => {
  const two = densityTones(2, page.surface, page.ink)
  expect(tones('code').ofWords(['c0', 'c1'])).toMatchObject({
    ...two,
    bandVars: { '--b1': plain(red).fill, '--b2': plain(blue).fill },
  })
  expect(tones('one').ofWords(['c0', 'c1'])).toEqual(two)
  // Both codes take their theme's colour, which leaves one base and so no stripes.
  expect(tones('theme').ofWords(['c0', 'c1'])).toEqual(tones('theme').ofWords(['c0']))
  // Stripes stop at three colours, so the first cut is at a third, not a quarter.
  const four = tones('code').ofWords(['c0', 'c1', 'c2', 'c3'])
  expect(Object.keys(four.bandVars ?? {})).not.toContain('--b4')
  expect(four.bandVars).toMatchObject({ '--cut-1': '33.333%' })
})

test('dots tell codes apart also when their words don’t', () => {
  expect(tones('one').ofCode('c0')).toBe(plain(red).marker)
})
