/*
 * Checks the initials for empty, numbered and ordinary labels; SPEAKER_07 comes out one higher, as
 * S8, while speaker_3 keeps its 3.
 */
import { expect, test } from 'vitest'
import { speakerInitials } from './speakerInitials'

const cases: [label: string, initials: string][] = [
  ['', '?'],
  ['SPEAKER_07', 'S8'],
  ['speaker_3', 'S3'],
  ['Speaker 2', 'S2'],
  ['Participant 03', 'P3'],
  ['P12345', 'P12'],
  ['12', '12'],
  ['rowan', 'R'],
  ['Maria José Ruiz', 'MR'],
]
for (const [label, initials] of cases) {
  test(`“${label}” is ${initials}`, () => expect(speakerInitials(label)).toBe(initials))
}
