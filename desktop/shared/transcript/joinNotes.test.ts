/*
 * Checks how two notes become one: each is trimmed before they are compared, so blanks around a
 * repeated note don't make it a different one.
 */
import { expect, test } from 'vitest'
import { joinNotes } from './joinNotes'

const cases: [rule: string, first: string | undefined, second: string, joined: string][] = [
  ['gives the later note a line of its own', 'Pauses here.', ' Laughs.', 'Pauses here.\nLaughs.'],
  ['keeps the only note there is', undefined, ' Laughs. ', 'Laughs.'],
  ['says a repeated note once', ' Laughs. ', 'Laughs.', 'Laughs.'],
]
for (const [rule, first, second, joined] of cases) {
  test(rule, () => expect(joinNotes(first, second)).toBe(joined))
}
