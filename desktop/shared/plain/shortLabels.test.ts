/*
 * Checks oneLine with a limit of 5, for texts and for what is none.
 */
import { expect, test } from 'vitest'
import { oneLine } from './shortLabels'

/**
 * Each emoji takes two UTF-16 units but counts as one character, so five stay; "four five" is cut
 * to "four " and then trimmed.
 */
const cases: [rule: string, text: unknown, label: string | null][] = [
  ['puts everything on one line', ' a\n\tb\u00a0 c ', 'a b c'],
  ['cuts between whole characters', '🌿🌿🌿🌿🌿🌿🌿', '🌿🌿🌿🌿🌿'],
  ['leaves no blank at the cut', 'four five', 'four'],
  ['takes a blank label as none', ' \n ', null],
  ['takes what is no text as none', 12, null],
]
for (const [rule, text, label] of cases) {
  test(rule, () => expect(oneLine(text, 5)).toBe(label))
}
