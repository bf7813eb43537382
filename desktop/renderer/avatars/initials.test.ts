/*
 * Covers numbers at the end, single and several words, other separators, and a blank name that
 * becomes a dot.
 */
import { expect, test } from 'vitest'
import { initials } from './initials'

const cases: [name: string, initials: string][] = [
  ['Interview 02', '02'],
  ['Interview 117', '17'],
  ['Rowan', 'R'],
  ['rowan de la Mare', 'RM'],
  ['speaker.two', 'ST'],
  ['7', '7'],
  [' ', '·'],
]
for (const [name, drawn] of cases) {
  test(`“${name}” is drawn as ${drawn}`, () => expect(initials(name)).toBe(drawn))
}
