/*
 * Checks which names are offered, given the pseudonym, the title and the labels in use.
 */
import { expect, test } from 'vitest'
import { quickNames } from './quickNames'

const cases: [rule: string, pseudonym: string, title: string, labels: string[], names: string[]][] =
  [
    ['both people', 'Rowan', '', ['Speaker 1', 'Speaker 2'], ['Interviewer', 'Rowan']],
    [
      'the name in the title, and nobody twice',
      'Participant',
      'Rowan Ellis | Pilot',
      ['interviewer ', 'Speaker 2'],
      ['Rowan Ellis'],
    ],
    ['no name that isn’t known', 'the participant', 'Interview 01', [], ['Interviewer']],
  ]
for (const [rule, pseudonym, title, labels, names] of cases) {
  test(`offers ${rule}`, () => expect(quickNames({ pseudonym, title }, labels)).toEqual(names))
}
