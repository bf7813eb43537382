/*
 * Pins down how colours are read, mixed into readable tones and stacked as bands, with channel
 * values worked out for a light and a dark surface.
 */
import { expect, test } from 'vitest'
import { contrast, rgb } from '../plain/colourMath'
import { annotationTones, colourBands, densityTones } from './markTones'

/**
 * Three digits are doubled, so "a" is 170, and the last two of eight are dropped. What can't be
 * read falls back to one fixed colour.
 */
const read: [text: string, channels: number[]][] = [
  ['abc', [170, 187, 204]],
  [' #12345678 ', [18, 52, 86]],
  ['rgb(1, 2, 3)', [1, 2, 3]],
  ['red', [95, 116, 87]],
  ['12', [95, 116, 87]],
]
test.each(read)('the colour "%s" is read', (text, channels) => {
  expect(rgb(text)).toEqual(channels)
})

test('a mark is a wash on paper, and lighter at night', () => {
  // The fill takes 16% of the colour: 255 − 0.16 × 101 gives 239 for red. On the dark surface it
  // is 24%, and the marker needs a quarter of ink: 154 + 0.25 × 82 gives 175.
  expect(annotationTones('#9a4a3b', '#ffffff', '#2b2a26')).toEqual({
    fill: 'rgb(239, 226, 224)',
    active: 'rgb(227, 204, 200)',
    lift: 'rgb(233, 215, 212)',
    marker: 'rgb(154, 74, 59)',
  })
  expect(annotationTones('#9a4a3b', '#1f1e1c', '#ece6da')).toEqual({
    fill: 'rgb(61, 41, 35)',
    active: 'rgb(75, 46, 39)',
    lift: 'rgb(68, 43, 37)',
    marker: 'rgb(175, 113, 99)',
  })
})

test('words under a mark stay readable, even where that leaves no mark', () => {
  // Ink and surface are too close even unmixed, so the weight sinks to 0 and the fill is the
  // surface itself; no mixture stands out either, which leaves the marker as pure ink.
  const [surface, ink] = ['#808080', '#7a7a7a']
  expect(annotationTones('#ff0000', surface, ink)).toMatchObject({
    fill: 'rgb(128, 128, 128)',
    marker: 'rgb(122, 122, 122)',
  })
  const { fill, active } = densityTones(9, '#e8dfd0', '#452d2a')
  for (const ground of [fill, active]) {
    expect(contrast(rgb(ground), rgb('#452d2a'))).toBeGreaterThan(4.5)
  }
})

test('colours that share their words lie one above the other', () => {
  const tones = ['#9a4a3b', '#4a6d8c', '#7a6428'].map((colour) =>
    annotationTones(colour, '#ffffff', '#2b2a26'),
  )
  expect(colourBands(tones.slice(0, 1))).toEqual({})
  expect(colourBands(tones.slice(0, 2))).toMatchObject({
    bands: 'linear-gradient(to bottom, rgb(239, 226, 224) 0% 50%, rgb(226, 232, 237) 50% 100%)',
    bandVars: { '--cut-1': '50%', '--cut-2': '100%', '--b2-lift': 'rgb(215, 223, 230)' },
  })
  // Thirds are rounded to three decimals.
  expect(colourBands(tones)).toMatchObject({
    bandVars: { '--cut-1': '33.333%', '--cut-2': '66.667%', '--b3': 'rgb(234, 230, 221)' },
  })
})
