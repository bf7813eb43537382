/*
 * Checks that a group theme keeps the passages of those who ask, but doesn't count them among its
 * participants.
 */
import { expect, test } from 'vitest'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeInterview } from '../../../testing/makeProject'
import { openTheme } from './openTheme'

test('whoever asks is no participant of a theme that holds a question', () => {
  const interviews = [makeInterview({ id: 'talk', askers: ['Interviewer', 'Mia Reed'] })]
  const passages = ['Interviewer', 'Ana', 'Mia Reed'].map((speaker) =>
    makeAnnotation({ id: speaker, transcript_id: 'talk', get: 'Change', speaker }),
  )
  // Without any records, the passages are found by the `get` that they carry themselves.
  const themes = { pets: [], gets: [] }
  const theme = openTheme({ kind: 'get', name: 'Change' }, themes, passages, interviews)
  expect(theme.participants).toEqual(['Ana'])
  expect(theme.passages).toHaveLength(3)
})
