/*
 * Checks how five column shares are read from kept weights and how they change when the second
 * column is resized. Results are rounded before they are compared, since the shares are fractions.
 */
import { expect, test } from 'vitest'
import { analysisColumnShares, resizeAnalysisColumn } from './analysisColumns'

const usual = [26, 32, 14, 14, 14]

/**
 * In the first row the weights total 120, so four columns fall below their least and are held
 * there; the 52 left go to the second.
 */
const kept: [kept: unknown, shares: number[]][] = [
  [
    [10, 80, 10, 10, 10],
    [18, 52, 10, 10, 10],
  ],
  [
    [1, 1, 1, 1, 1],
    [19, 24, 19, 19, 19],
  ],
  [[26, 32, 14, 14], usual],
  [[26, 32, 14, 14, 0], usual],
  [[26, 32, 14, 14, 10_000], usual],
  ['wide', usual],
]
for (const [stored, shares] of kept) {
  test(`columns kept as ${JSON.stringify(stored)} share the table`, () =>
    expect(analysisColumnShares(stored).map(Math.round)).toEqual(shares))
}

const asUsual = [260, 320, 140, 140, 140]
/**
 * In the first row 420 of 1000 is 42, which leaves 10 of the 28 spare; the first column had 8 of
 * the others' 20, so it gets 18 + 4.
 */
const resized: [what: string, widths: number[], wanted: number, shares: number[]][] = [
  ['takes from all others in proportion', asUsual, 420, [22, 42, 12, 12, 12]],
  ['stops when the others have their least', asUsual, 900, [18, 52, 10, 10, 10]],
  [
    'gives back evenly when no other has room',
    [180, 520, 100, 100, 100],
    240,
    [25, 24, 17, 17, 17],
  ],
  ['starts afresh in a table that isn’t drawn', [0, 0, 0, 0, 0], 240, usual],
]
for (const [what, widths, wanted, shares] of resized) {
  test(`a column that is resized ${what}`, () =>
    expect(resizeAnalysisColumn(widths, 1, wanted).map(Math.round)).toEqual(shares))
}
