/*
 * Checks the wording of the empty state for a study without transcripts that already has a
 * recording: the link must lead to the interviews instead of asking the researcher to add one.
 */
import { MemoryRouter } from 'react-router'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { api } from '../../testing/api'
import { makeRecording, makeStudy } from '../../testing/makeProject'
import { root } from '../../testing/pageRoot'
import { BeginWithInterview } from './BeginWithInterview'

test('a studio leads to the recording that waits instead of asking for another', async () => {
  api.project.get.mockResolvedValue(makeStudy({ transcripts: [], audioFiles: [makeRecording()] }))
  root.render(
    <MemoryRouter>
      <BeginWithInterview projectId="tea" />
    </MemoryRouter>,
  )
  await expect.element(page.getByRole('link', { name: 'Go to Interviews' })).toBeVisible()
})
