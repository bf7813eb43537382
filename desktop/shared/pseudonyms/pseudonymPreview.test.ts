import { expect, test } from 'vitest'
import { makeDocument } from '../../testing/makeTurn'
import type { ListedName } from './pseudonymise'
import { buildPreview } from './pseudonymPreview'

const list = (names: Record<string, string>): ListedName[] =>
  Object.entries(names).map(([real_value, pseudonym]) => ({ real_value, pseudonym }))

test('previews the lines that would change and the names found nowhere', () => {
  const interview = makeDocument({ speaker: 'Ann', text: 'Yes.' }, { text: 'I met Beth.' })
  const names = list({ Ann: 'A', Beth: 'B', ' Cara ': 'C', Dora: ' ', 'Ann Yes': 'D' })
  expect(buildPreview('one', interview, names, [])).toEqual({
    transcript_id: 'one',
    people: [{ name: 'Ann', becomes: 'A', stays: false }],
    segments: [
      {
        segment_id: 'turn-2',
        line_number: 2,
        speaker: 'Participant',
        original: 'I met Beth.',
        anonymised: 'I met B.',
      },
    ],
    unmatched_entries: [' Cara ', 'Ann Yes'],
    total_segments: 2,
  })
})
