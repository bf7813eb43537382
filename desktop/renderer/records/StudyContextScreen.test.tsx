/*
 * Mounts the study context screen on a mocked api and checks what it does when reading or saving
 * fails. Both tests queue one rejection ahead of a lasting answer, so the first call fails and the
 * later ones succeed. The first test follows a failed read to its retry, the second a failed save
 * until the page is taken away.
 */
import { HashRouter, Route, Routes } from 'react-router'
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { EMPTY_STUDY_CONTEXT } from '../../shared/records/studyContext'
import { api } from '../../testing/api'
import { makeStudy } from '../../testing/makeProject'
import { clearPage, root } from '../../testing/pageRoot'
import { StudyContextScreen } from './StudyContextScreen'

function open() {
  // The screen takes its project from the route, so the hash must be set before rendering; "tea"
  // is the id the save is later expected to carry.
  location.hash = '/projects/tea/context'
  root.render(
    <HashRouter>
      <Routes>
        <Route path="/projects/:projectId/context" element={<StudyContextScreen />} />
      </Routes>
    </HashRouter>,
  )
}

test('a study context that cannot be read does not look empty and saved', async () => {
  api.project.get.mockResolvedValue(makeStudy())
  api.studyContext.get.mockRejectedValueOnce(new Error('The file is damaged.'))
  api.studyContext.get.mockResolvedValue({ ...EMPTY_STUDY_CONTEXT, sample: 'Nurses' })
  open()
  await expect.element(page.getByRole('alert')).toHaveTextContent('The file is damaged.')
  expect(page.getByRole('textbox').elements()).toHaveLength(0)
  // A status of "Saved" beside missing fields would suggest that the study has no context.
  expect(page.getByText('Saved', { exact: true }).elements()).toHaveLength(0)

  await userEvent.click(page.getByRole('button', { name: 'Try again' }))
  await expect.element(page.getByLabelText('Sample / participants')).toHaveValue('Nurses')
})

test('what could not be saved stays in its field, and is saved with what is typed next', async () => {
  api.project.get.mockResolvedValue(makeStudy())
  api.studyContext.get.mockResolvedValue({ ...EMPTY_STUDY_CONTEXT, sample: 'Nurses' })
  api.studyContext.set.mockRejectedValueOnce(new Error('The disk is full.'))
  api.studyContext.set.mockImplementation(async (_project, patch) => ({
    ...EMPTY_STUDY_CONTEXT,
    ...patch,
  }))
  open()
  const question = page.getByLabelText('Research question')
  // The stored sample shows that reading is done and the fields can be typed in.
  await expect.element(page.getByLabelText('Sample / participants')).toHaveValue('Nurses')
  await userEvent.fill(question, 'Why tea?')
  await expect.element(page.getByText('Not saved')).toBeVisible()
  await expect.element(page.getByRole('alert')).toHaveTextContent('still held here')
  await expect.element(question).toHaveValue('Why tea?')

  await userEvent.fill(page.getByLabelText('Study aims'), 'To ask.')
  // Leaving the screen is what sends the second save.
  await clearPage()
  await expect.poll(() => api.studyContext.set.mock.calls.length).toBe(2)
  // The words that failed travel with the new ones in one patch. The sample is absent because it
  // was not edited.
  expect(api.studyContext.set.mock.lastCall).toEqual([
    'tea',
    { research_question: 'Why tea?', study_aims: 'To ask.' },
  ])
})
