import { expect, test } from 'vitest'
import { makeDocument } from '../../testing/makeTurn'
import { applySpeakerLabels } from './applySpeakerLabels'

test('speakers go to their turns, and their pseudonyms are out of date', () => {
  const interview = makeDocument({ speaker: 'SPEAKER_00', anonymised_speaker: 'A' }, {})
  const found = new Map([
    ['turn-1', 'SPEAKER_01'],
    ['merged', 'SPEAKER_00'],
  ])
  const { document, unmatched } = applySpeakerLabels(interview, found)
  expect(document.segments).toMatchObject([
    { speaker: 'SPEAKER_01', anonymised_speaker: '' },
    { speaker: 'Participant' },
  ])
  expect(unmatched).toBe(1)
})
