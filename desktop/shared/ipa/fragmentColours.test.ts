/*
 * Checks the style properties made from statement colours: where bands are cut, how many there
 * are, and how deep the single density colour gets.
 */
import { expect, test } from 'vitest'
import { fragmentColours } from './fragmentColours'

/**
 * Four colours are capped at three bands, cut at thirds; two equal ones merge into one, which
 * needs no bands.
 */
const bands: [bases: string[], cuts: (string | undefined)[], count: number][] = [
  [['#f2d382', '#b5d6e8'], ['50%', '100%'], 2],
  [['#f2d382', '#b5d6e8', '#c4dcae', '#eec2bf'], ['33.333%', '66.667%'], 3],
  [['#f2d382', '#f2d382'], [undefined, undefined], 0],
  [[], [undefined, undefined], 0],
]
for (const [bases, cuts, count] of bands) {
  test(`${bases.length} statements lie on their words in ${count} bands`, () => {
    const colours = fragmentColours(bases, 'statement')
    expect([colours['--cut-1'], colours['--cut-2']]).toEqual(cuts)
    expect(Object.keys(colours).filter((name) => /^--b\d$/.test(name))).toHaveLength(count)
  })
}

test('one colour is as deep as what lies on the words, up to four', () => {
  const five = fragmentColours([], 'density', 5)
  expect(five).toEqual(fragmentColours([], 'density', 4))
  // Four steps of 11 percent by day.
  expect(five['--annotation-fill']).toContain('44%')
})
