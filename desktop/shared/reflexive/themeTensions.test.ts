/*
 * Checks which pairs of themes count as close, and their order. Each character of a string is one
 * code, so "12" holds two.
 */
import { expect, test } from 'vitest'
import { themeTensions } from './themeTensions'

const theme = (id: string, codes: string) => ({ id, codeIds: [...codes] })
const pairs = (...themes: ReturnType<typeof theme>[]) =>
  themeTensions(themes).map(({ a, b, shared }) => `${a}${b} ${shared.join('')}`)

/**
 * Two shared codes count only if the smaller theme has at most four: 2 passes, 5 does not. In the
 * last case A and C share just "2" and drop out.
 */
const cases: [rule: string, themes: ReturnType<typeof theme>[], found: string[]][] = [
  ['two codes are much for a small theme', [theme('A', '12'), theme('B', '12345')], ['AB 12']],
  ['and little for larger ones', [theme('A', '12678'), theme('B', '12345')], []],
  ['three are always much', [theme('A', '123678'), theme('B', '312459')], ['AB 123']],
  [
    'the closest pair comes first',
    [theme('A', '12'), theme('B', '1234'), theme('C', '234')],
    ['BC 234', 'AB 12'],
  ],
]
for (const [rule, themes, found] of cases) {
  test(rule, () => expect(pairs(...themes)).toEqual(found))
}
