/*
 * Draws each case as a string, so that a row shows where quotations stand before and after a
 * rewriting. The test turns the signs into places, lets `followParagraphs` move them and draws the
 * result again.
 */
import { expect, test } from 'vitest'
import { followParagraphs } from './followParagraphs'

/** Paragraphs are letters, and "*" is a quotation between them. */
const cases: [rule: string, before: string, after: string, placed: string][] = [
  ['a new opening leaves it where it was', 'A*B', 'NAB', 'NA*B'],
  ['so it does when a later paragraph is corrected too', 'A*B', 'NAb', 'NA*b'],
  ['what is cut and pasted back has not moved', 'AB*CD*E', 'ABCDE', 'AB*CD*E'],
  ['a paragraph after it comes after it', 'A*BC', 'ANBC', 'A*NBC'],
  ['before the first paragraph it stays first', '*AB', 'NAB', '*NAB'],
  ['paragraphs removed before it take nothing else with them', 'ABC*D', 'CD', 'C*D'],
  ['within what is rewritten it stays within', 'ABC*DE', 'AxyE', 'Axy*E'],
  ['the end that is written on leaves it', 'AB*', 'ABC', 'AB*C'],
  ['the end that is rewritten leaves it', 'AB*', 'AbC', 'Ab*C'],
  ['a paragraph in two pieces is still before it', 'A*BC', 'axBC', 'ax*BC'],
]
for (const [rule, before, after, placed] of cases) {
  test(rule, () => {
    const places: Record<string, number> = {}
    const letters = [...before].filter((sign, index) => {
      // Signs already met are no paragraphs and are taken off: in “AB*CD*E” they stand at 2 and 5,
      // which gives the places 2 and 4.
      if (sign === '*') places[index] = index - Object.keys(places).length
      return sign !== '*'
    })
    const marks = Object.values(followParagraphs(places, letters, [...after]))
    // The empty string at the end gives a quotation after the last paragraph somewhere to be
    // drawn.
    const written = [...after, ''].map((letter, index) => {
      return '*'.repeat(marks.filter((place) => place === index).length) + letter
    })
    expect(written.join('')).toBe(placed)
  })
}
