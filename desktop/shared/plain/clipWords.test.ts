/*
 * Runs clipWords on a table of texts, one test for each row, named after the rule that it shows.
 */
import { expect, test } from 'vitest'
import { clipWords } from './clipWords'

/**
 * "One, two, three" at 10 has its last space at 9, above 0.6 × 10, so the cut falls there and the
 * comma before it goes too.
 */
const cases: [rule: string, text: string, max: number, clipped: string][] = [
  ['keeps a text that fits, on one line', ' One\n two ', 7, 'One two'],
  ['cuts at a word', 'One, two, three', 10, 'One, two…'],
  ['keeps a word that ends at the limit', 'One two three', 7, 'One two…'],
  ['cuts into a word when no other ends near', 'I congratulated her', 10, 'I congratu…'],
  ['leaves no half of an emoji', 'Congrats🎉🎉🎉', 9, 'Congrats…'],
]
for (const [rule, text, max, clipped] of cases) {
  test(rule, () => expect(clipWords(text, max)).toBe(clipped))
}
