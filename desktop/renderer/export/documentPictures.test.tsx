/*
 * Checks which name the picture beside an interview is drawn from, with and without pseudonyms.
 * Each row becomes one test, which compares the result with a picture drawn straight from the
 * expected name.
 */
import { expect, test } from 'vitest'
import { api } from '../../testing/api'
import { makeInterview, makeStudy } from '../../testing/makeProject'
import { documentPictures } from './documentPictures'
import { participantPicture } from './personPicture'

const ruth = makeInterview({ title: 'Ruth Webb', color: '#3d6fb5' })
const listed = { real_value: 'Ruth', pseudonym: 'Mia' }

/**
 * The last two rows guard privacy: with pseudonyms on, an empty participant must not fall back to
 * the title, and Tom, who is not listed, must not show his own initials.
 */
const initialsOf: [participant: string, anonymised: boolean, drawnFor: string][] = [
  ['Ruth', false, 'Ruth'],
  ['Ruth', true, 'Mia'],
  ['', false, 'Ruth Webb'],
  // A title can hold a name that is on no list.
  ['', true, 'Participant'],
  ['Tom', true, 'Participant'],
]
for (const [participant, anonymised, name] of initialsOf) {
  const names = anonymised ? 'pseudonyms' : 'original names'
  test(`with ${names}, “${participant}” has the initials of ${name}`, async () => {
    api.pseudonym.list.mockResolvedValue([
      { ...listed, id: '', project_id: 'tea', category: 'person', notes: '', created_at: '' },
    ])
    const project = makeStudy({ transcripts: [{ ...ruth, participant }] })
    // An id that is not among the transcripts is skipped, so ruth has to be the id of the
    // interview made above.
    const { participants } = await documentPictures(project, ['ruth'], anonymised)
    expect(participants).toEqual({ ruth: participantPicture(name, ruth) })
  })
}
