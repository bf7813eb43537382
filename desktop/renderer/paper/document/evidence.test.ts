import { expect, test } from 'vitest'
import { citation } from './evidence'

const places: [rule: string, participant: string, transcript: string, shown: string][] = [
  ['who spoke and where', 'Ana', 'Interview 02', '(Ana, Interview 02, line 7)'],
  ['the interview where nobody is known', '', 'Interview 02', '(Interview 02, line 7)'],
]
for (const [rule, participant, transcript, shown] of places) {
  test(`a quotation on plain pages names ${rule}`, () =>
    expect(citation({ participant, transcript, line: 7, timestamp: '' })).toBe(shown))
}
