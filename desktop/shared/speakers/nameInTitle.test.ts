/*
 * Runs `nameInTitle` over a table of titles, one test a row; an empty name means that nobody is
 * found.
 */
import { expect, test } from 'vitest'
import { nameInTitle } from './nameInTitle'

/**
 * The repeated “B” makes a title of 41 characters, one more than a name may have.
 */
const titles: [title: string | null, name: string][] = [
  ['Maria Lopez | pilot', 'Maria Lopez'],
  ['Anna Bell | second visit | 2', 'Anna Bell'],
  ['Ana van Dijk', 'Ana van Dijk'],
  ['de la Cruz', 'de la Cruz'],
  ['Élodie', 'Élodie'],
  ['Łucja О’Нил', 'Łucja О’Нил'],
  ['Interview 03', ''],
  ['Maria’s interview', ''],
  ['maria', ''],
  ['Speaker 1', ''],
  ['Anna and Tom Smith', ''],
  ['Anna (notes)', ''],
  ['Focus Group', ''],
  [`Anna ${'B'.repeat(36)}`, ''],
  [' | Anna', ''],
  [null, ''],
]
for (const [title, name] of titles) {
  test(`${title} names ${name || 'nobody'}`, () => expect(nameInTitle(title)).toBe(name))
}
