/*
 * Tries `fitRow` on either side of each width at which the layout changes, measured both with the
 * summary in the row and with it set aside.
 */
import { expect, test } from 'vitest'
import { fitRow, type RowFit } from './fitRow'

/**
 * One row takes 420 + 3 × 12 + 160 = 616 pixels, or 566 without the summary. Controls in a row of
 * their own take 420 + 2 × 12 = 444.
 */
const controls = { gap: 12, controls: 420, count: 3, lean: 50, isLeanAside: false }
const cases: [rule: string, inner: number, fit: RowFit][] = [
  ['everything stands in one row while it can', 616, { twoRows: false, leanAside: false }],
  ['the summary goes first', 615, { twoRows: false, leanAside: true }],
  ['then the thread, and the summary is back', 565, { twoRows: true, leanAside: false }],
  [
    'the summary goes again when the controls alone are too wide',
    443,
    { twoRows: true, leanAside: true },
  ],
]
for (const [rule, inner, fit] of cases) {
  test(rule, () => {
    expect(fitRow({ ...controls, inner })).toEqual(fit)
    // Measured again without the summary, the answer is the same: the row doesn't flicker.
    const aside = { ...controls, inner, controls: 370, isLeanAside: true }
    // 370 measured plus the 50 set aside is 420 again.
    expect(fitRow(aside)).toEqual(fit)
  })
}
test('without a summary the thread is the first to go', () => {
  const row = { ...controls, controls: 370, lean: 0 }
  expect(fitRow({ ...row, inner: 566 })).toEqual({ twoRows: false, leanAside: false })
  expect(fitRow({ ...row, inner: 565 })).toEqual({ twoRows: true, leanAside: false })
})
