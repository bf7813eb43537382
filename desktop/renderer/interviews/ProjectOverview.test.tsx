/*
 * Tests the interviews page in a real browser page against a mocked `api`. Each test starts from a
 * freshly drawn page with the interviews of Ruth and Ada, then replaces single answers of the mock
 * just before the step that asks for them. What is checked is mostly what a person would see or
 * hear: rows, notices, alerts and the focus. Some tests also check the calls that were made and
 * what is left in the stores for drafts and unsaved edits.
 */
import { MemoryRouter, Route, Routes } from 'react-router'
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { TranscriptionOptions } from '../../shared/jobs/transcription'
import { api } from '../../testing/api'
import { makeJob } from '../../testing/makeJob'
import { makeInterview, makeRecording, makeStudy } from '../../testing/makeProject'
import { makeDocument } from '../../testing/makeTurn'
import { clearPage, root } from '../../testing/pageRoot'
import { SharedAudioProvider } from '../audio/SharedAudioProvider'
import { api as requests } from '../frame/api'
import '../frame/base.css'
import { ConfirmHost } from '../frame/dialogs/ConfirmHost'
import { composerDrafts } from '../ipa/reading/composerDrafts'
import { JobsProvider } from '../jobs/JobsProvider'
import { rememberFold } from '../speakers/stripFold'
import { takeStudioRequest } from '../studio/studioRequest'
import { transcriptKey, transcriptSaves } from '../transcript/transcriptSaves'
import { ProjectOverview } from './ProjectOverview'

/**
 * The first interview has the defaults of `makeInterview`, which the tests know as Ruth with the
 * id `ruth`. The order counts: the test of deletion cuts off the first one and expects the focus
 * on Ada.
 */
const study = makeStudy({
  transcripts: [makeInterview(), makeInterview({ id: 'ada', title: 'Ada' })],
})

/**
 * `hasText` is content with a part of the row's text, so a name used here must not occur in a
 * second row.
 */
const row = (name: string) => page.getByRole('listitem').filter({ hasText: name })
const options = (name: string) => page.getByRole('button', { name: `Options for ${name}` })
/**
 * The action is looked for on the whole page and not within the menu, so its label must be found
 * only once while the menu is open.
 */
async function choose(name: string, action: string) {
  await options(name).click()
  await page.getByRole('button', { name: action }).click()
}

/**
 * The second route stands in for the transcript page with a single line of text, enough to tell
 * that a row was opened. `ConfirmHost` is needed for the questions asked before something is
 * deleted.
 */
function openInterviews() {
  root.render(
    <MemoryRouter initialEntries={['/projects/tea/transcripts']}>
      <JobsProvider>
        <SharedAudioProvider>
          <Routes>
            <Route path="/projects/:projectId/transcripts" element={<ProjectOverview />} />
            <Route path="/projects/:projectId/transcript/ada" element="What Ada said" />
          </Routes>
        </SharedAudioProvider>
      </JobsProvider>
      <ConfirmHost />
    </MemoryRouter>,
  )
}

// The answers have to be set before the page is drawn, because it asks for the study as soon as it
// is there.
beforeEach(() => {
  api.project.get.mockResolvedValue(study)
  api.transcript.setDone.mockResolvedValue({ ok: true })
  api.transcript.checkRemoval.mockResolvedValue({ ok: true })
  api.annotations.countsByTranscript.mockResolvedValue({ ruth: 1, ada: 2 })
  api.job.listActive.mockResolvedValue([])
  openInterviews()
})

test('an interview opens wherever its row is clicked, and its other controls keep their clicks', async () => {
  await options('Ada').click()
  await expect.element(page.getByRole('button', { name: 'Rename interview' })).toBeVisible()
  await userEvent.keyboard('{Escape}')
  // `force` skips the check that the name itself would receive the click, as the link that opens
  // the row may lie over it.
  await row('Ada').getByText('Ada', { exact: true }).click({ force: true })
  await expect.element(page.getByText('What Ada said')).toBeVisible()
})

test('a mark shows at once, is taken back by keyboard, and leaves the focus in its row', async () => {
  // This answer never comes, so the word can only show if the page does not wait for it. `Once`
  // leaves the call that takes the mark back to the usual answer.
  api.transcript.setDone.mockReturnValueOnce(new Promise(() => undefined))
  await choose('Ruth', 'Mark as done')
  await expect.element(row('Ruth').getByText('Done', { exact: true })).toBeVisible()
  await expect.element(page.getByRole('status')).toHaveTextContent('Ruth marked as done.')
  // Counts four steps back from where the focus is after the choice. Another control that takes
  // focus on the way would change the number.
  await userEvent.keyboard('{Shift>}{Tab}{Tab}{Tab}{Tab}{/Shift}{Enter}')
  await expect.element(row('Ruth').getByText('Done', { exact: true })).not.toBeInTheDocument()
  await expect.element(options('Ruth')).toHaveFocus()
  expect(api.transcript.setDone.mock.calls).toEqual([
    ['ruth', true],
    ['ruth', false],
  ])
})

test('only the last mark can be taken back from its notice, and a refused one says why', async () => {
  await choose('Ruth', 'Mark as done')
  // Set only after Ruth's mark was chosen, since her call would otherwise use up the refusal meant
  // for Ada.
  api.transcript.setDone.mockRejectedValueOnce(new Error('Unknown transcript.'))
  await choose('Ada', 'Mark as done')
  await expect.element(page.getByRole('alert')).toHaveTextContent('Unknown transcript.')
  await expect.element(row('Ada').getByText('Done', { exact: true })).not.toBeInTheDocument()
  await expect.element(row('Ruth').getByText('Done', { exact: true })).toBeVisible()
  // Ruth stays done, but her notice is gone: a later mark replaces it even when that mark is
  // refused.
  await expect.element(page.getByRole('status')).not.toBeInTheDocument()
})

test('a deleted interview leaves the focus to the next one, and nothing unsaved behind', async () => {
  // Three things of Ruth's are left lying about: a draft of a note, a remembered fold and an edit
  // that cannot be saved. The end of the test looks for each of them.
  composerDrafts.set('tea:ruth:note:turn-1:whole', 'Waits')
  rememberFold({ projectId: 'tea', transcriptId: 'ruth', labels: ['Wilhelmina'] }, false)
  const key = transcriptKey('tea', 'ruth')
  // Refuses every attempt, not just the first. The state `saved` at the end can therefore only
  // mean that the waiting edit was dropped, not that it was stored after all.
  api.transcript.save.mockRejectedValue(new Error('This Mac has run out of space.'))
  transcriptSaves.queue(key, { projectId: 'tea', transcriptId: 'ruth', doc: makeDocument() })
  await transcriptSaves.flush(key)
  expect(transcriptSaves.getState()).toBe('error')
  // An answer never comes in the same turn as the question.
  api.transcript.remove.mockImplementation(() => new Promise((resolve) => setTimeout(resolve)))
  await choose('Ruth', 'Delete transcript')
  // Set while the question is open and before it is answered, so that the reading after the
  // deletion finds the list without Ruth.
  api.project.get.mockResolvedValue({ ...study, transcripts: study.transcripts.slice(1) })
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete transcript' }).click()
  await expect.element(row('Ruth')).not.toBeInTheDocument()
  await expect.element(options('Ada')).toHaveFocus()
  expect(transcriptSaves.getState()).toBe('saved')
  expect(composerDrafts.keys('tea:')).toEqual([])
  expect(Object.keys(localStorage).filter((key) => key.includes('ruth'))).toEqual([])
  expect(api.transcript.remove).toHaveBeenCalledWith('tea', 'ruth')
})

test('an interview that is still needed is refused before anything is asked', async () => {
  api.transcript.checkRemoval.mockRejectedValueOnce(new Error('Used by diary entries.'))
  await choose('Ruth', 'Delete transcript')
  await expect.element(page.getByRole('alert')).toHaveTextContent('Used by diary entries.')
  await expect.element(page.getByRole('alertdialog')).not.toBeInTheDocument()
})

test('an archived account that goes with its interview is named before', async () => {
  api.transcript.checkRemoval.mockResolvedValueOnce({ ok: true, accounts: ['Home'] })
  await choose('Ruth', 'Delete transcript')
  const question = page.getByRole('alertdialog')
  await expect.element(question).toHaveTextContent(/as does the archived account “Home”, and/)
})

test('a refusal leads to the passages that need the interview', async () => {
  // The ways travel as an extra property of the error. This one has to come out as a link, and
  // following it leaves a request with `ruth` as `caseId` and `annotate` as `destination`.
  const way = { label: 'Show them in the text', address: 'studio', interviewId: 'ruth' }
  const refusal = Object.assign(new Error('Used by 2 coded passages.'), { ways: [way] })
  api.transcript.checkRemoval.mockRejectedValueOnce(refusal)
  await choose('Ruth', 'Delete transcript')
  await page.getByRole('link', { name: way.label }).click()
  expect(takeStudioRequest('tea')).toEqual({ caseId: 'ruth', destination: 'annotate' })
})

test('the lists are read again when a job starts or ends, not while it goes on', async () => {
  await expect.element(row('Ruth')).toBeVisible()
  // Plays the sender of progress by calling each function that was handed to `onProgress` so far,
  // so it only reaches a page that is already listening.
  const tell = (status: 'running' | 'succeeded', message: string) => {
    for (const [hear] of api.job.onProgress.mock.calls) {
      hear({ jobId: 'job', status, progress: 0.5, message })
    }
  }
  api.job.get.mockResolvedValue({ ...makeJob(), worker_running: true })
  const transcribing = [{ id: 'new', title: 'Interview 03', audio_file_id: 'tape', job_id: 'job' }]
  // Has to be in place before the job starts, because the reading at the start must find the new
  // row.
  api.project.get.mockResolvedValue({ ...study, transcribing })
  api.transcription.start.mockResolvedValue({ jobId: 'job' })

  // Goes through the renderer's own `api` and not straight to the mock, as a start from the screen
  // would.
  await requests.transcription.start('tea', 'tape', {} as TranscriptionOptions)
  tell('running', 'Transcribed 1:00 of 9:00')
  await expect.element(row('Interview 03')).toHaveTextContent('01:00 of 09:00')
  tell('running', 'Transcribed 2:00 of 9:00')
  await expect.element(row('Interview 03')).toHaveTextContent('02:00 of 09:00')
  // One reading on opening and one at the start of the job make two; the progress lines in between
  // add none. The end of the job brings the third.
  expect(api.project.get).toHaveBeenCalledTimes(2)
  api.project.get.mockResolvedValue(study)
  tell('succeeded', 'Transcribed 9:00 of 9:00')
  await expect.element(row('Interview 03')).not.toBeInTheDocument()
  expect(api.project.get).toHaveBeenCalledTimes(3)
})

test('a recording that is deleted leaves no player to hear it with, paused as it may be', async () => {
  api.project.get.mockResolvedValue({ ...study, audioFiles: [makeRecording()] })
  // The page was already opened with the usual study, so it is cleared and drawn again to read the
  // one with a recording.
  await clearPage()
  openInterviews()
  const name = makeRecording().original_filename
  await page.getByRole('button', { name: `Play ${name}` }).click()
  const player = page.getByRole('slider', { name: 'Seek' })
  await expect.element(player).toBeInTheDocument()
  api.audio.remove.mockResolvedValue({ ok: true })
  await choose(name, 'Delete recording')
  api.project.get.mockResolvedValue(study)
  await page.getByRole('button', { name: 'Delete audio' }).click()
  await expect.element(player).not.toBeInTheDocument()
})

test('a recording that is not taken leaves the list, with the reason', async () => {
  api.audio.import.mockRejectedValueOnce(new Error('Please choose MP3, WAV, M4A or MP4.'))
  await page.getByRole('button', { name: 'Add interview' }).click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('Please choose MP3')
  await expect.element(row('Ada')).toBeVisible()
})

test('whoever comes back during an import sees that it goes on', async () => {
  // Does nothing until the import is asked for; from then on it is the resolver of that promise,
  // so the test decides when the import ends.
  let end = (_recording: null) => {}
  api.audio.import.mockReturnValue(
    new Promise((resolve) => {
      end = resolve
    }),
  )
  await page.getByRole('button', { name: 'Add interview' }).click()
  // Takes the whole page down. The next one starts with new component state, so it can only know
  // of the running import from something that outlives the page.
  root.render(null)
  openInterviews()
  await expect.element(page.getByRole('button', { name: 'Importing…' })).toBeDisabled()
  end(null)
  await expect.element(page.getByRole('button', { name: 'Add interview' })).toBeEnabled()
})
