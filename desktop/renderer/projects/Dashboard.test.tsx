/*
 * Draws the dashboard in a real browser page, with a mocked `api` behind it, and works it as a
 * person would, by the names of buttons and rows. `open` sets the answers first and then renders
 * the route of the project `tea`, so a test that needs another answer sets it around that call.
 * The tests follow the list of participants, the editing of their rows, failed readings, and
 * backups that outlast the page.
 */
import { MemoryRouter, Route, Routes } from 'react-router'
import { afterEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { HeldInterview, ProjectDetailForScreens } from '../../shared/study/projectRecords'
import { api } from '../../testing/api'
import { makeInterview, makeStudy } from '../../testing/makeProject'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { ConfirmHost } from '../frame/dialogs/ConfirmHost'
import { loadStudioSession, saveStudioSession } from '../studio/studioSession'
import { Dashboard } from './Dashboard'

/**
 * Ruth keeps the defaults of `makeInterview`, and only Ada is given an id and a title here.
 */
const study = makeStudy({
  title: 'Living with tea | pilot',
  transcripts: [
    makeInterview({ pseudonymised: true, participant_details: '34,Liverpool' }),
    makeInterview({ id: 'ada', title: 'Ada', pseudonymised: true }),
  ],
})

const button = (name: string) => page.getByRole('button', { name, exact: true })
const row = (name: string) => page.getByRole('listitem').filter({ hasText: name })

function open(project: ProjectDetailForScreens) {
  api.project.get.mockResolvedValue(project)
  api.project.list.mockResolvedValue([])
  // Only Ruth has an annotation. That is what sets "In analysis" apart from Ada's "Ready to
  // analyse".
  api.annotations.countsByTranscript.mockResolvedValue({ ruth: 1 })
  root.render(
    <MemoryRouter initialEntries={['/projects/tea']}>
      <Routes>
        <Route path="/projects/:projectId" element={<Dashboard />} />
      </Routes>
    </MemoryRouter>,
  )
}

afterEach(() => {
  // What one test leaves in the browser's storage would otherwise be read by the next.
  localStorage.clear()
})

test('each participant says where their interview has got to, and where work went on last', async () => {
  // Saved before the page opens, because the dashboard reads the session while it renders.
  saveStudioSession('tea', { ...loadStudioSession('tea'), caseId: 'ada' })
  open(study)
  await expect.element(row('Ruth')).toHaveTextContent('34 · Liverpool')
  await expect.element(row('Ruth')).toHaveTextContent('In analysis')
  await expect.element(row('Ada')).toHaveTextContent('Ready to analyse')
  await expect.element(row('Ada')).toHaveTextContent('• Current')
  await expect.element(row('Ruth')).not.toHaveTextContent('Current')
})

test('a study that can’t be read says why, and opens once it can', async () => {
  open(study)
  // One refusal goes ahead of the lasting answer that `open` has set: the first reading fails, and
  // the one after "Try again" succeeds.
  api.project.get.mockRejectedValueOnce(new Error('The database is busy.'))
  await expect.element(page.getByRole('alert')).toHaveTextContent('The database is busy.')
  await button('Try again').click()
  await expect.element(row('Ruth')).toBeVisible()
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument()
})

test('a name is edited until the focus leaves its row', async () => {
  open(study)
  await button('Rename Ruth').click()
  await userEvent.keyboard('Ruth Bell')
  // This button is in the same row, so neither the click nor the Escape that closes its menu may
  // end the editing.
  await button('More for Ruth').click()
  await userEvent.keyboard('{Escape}')
  await expect.element(page.getByLabelText('Interview name')).toBeVisible()
  expect(api.transcript.rename).not.toHaveBeenCalled()
  // The first click outside Ruth's row saves the name, and saves it once.
  await button('More for Ada').click()
  expect(api.transcript.rename.mock.calls).toEqual([['ruth', 'Ruth Bell']])
})

test('emptied details are none, and a refusal is shown', async () => {
  open(study)
  api.transcript.setDetails.mockRejectedValue(new Error('Unknown transcript.'))
  await button('Edit details for Ruth').click()
  // Delete empties the field and Enter sends it. The emptied details must arrive as null and not
  // as an empty string.
  await userEvent.keyboard('{Delete}{Enter}')
  await expect.element(page.getByRole('alert')).toHaveTextContent('Unknown transcript.')
  expect(api.transcript.setDetails.mock.calls).toEqual([['ruth', null]])
})

/**
 * Neither study has a transcript yet. A held recording alone changes the words from a request to a
 * promise.
 */
const empty: [rule: string, transcribing: HeldInterview[], words: string][] = [
  ['asks for the first', [], 'Add your first participant to begin.'],
  [
    'waits',
    [{ id: 'new', title: null, audio_file_id: 'tape', job_id: 'job' }],
    'Participants appear here when their interview is ready.',
  ],
]
for (const [rule, transcribing, words] of empty) {
  test(`a study whose interviews are all to come ${rule}`, async () => {
    open({ ...study, transcripts: [], transcribing })
    await expect.element(page.getByText(words)).toBeVisible()
  })
}

test('a saved backup is named by its file, and a cancelled one is not', async () => {
  open(study)
  const save = async () => {
    await button('Project actions').click()
    await button('Save backup').click()
  }
  // A Windows path, to show that only the part after the last backslash is named.
  api.project.backup.mockResolvedValueOnce({ output_path: 'C:\\Backups\\Tea.zip' })
  await save()
  await expect
    .element(page.getByRole('status'))
    .toHaveTextContent('Backup saved as Tea.zip. The list of pseudonyms is not in it.')
  // Null is the answer to a cancelled backup. The notice of the one before must go as well.
  api.project.backup.mockResolvedValueOnce(null)
  await save()
  await expect.element(page.getByRole('status')).not.toBeInTheDocument()
})

test('a backup that takes minutes is followed from wherever the researcher is', async () => {
  // Placeholders until a backup is asked for. Each call then puts its own pair here, so the test
  // decides when and how that backup ends.
  const backup = { resolve: (_reply: object) => {}, reject: (_failure: Error) => {} }
  api.project.backup.mockImplementation(
    () => new Promise((resolve, reject) => Object.assign(backup, { resolve, reject })),
  )
  const begin = async () => {
    await button('Project actions').click()
    await button('Save backup').click()
  }
  const waiting = page.getByText('Saving a backup.')
  const leave = async () => {
    await expect.element(waiting).toBeVisible()
    // Drawing something else in the same root takes the dashboard away while the backup is still
    // open. The host stays to show what comes up meanwhile.
    root.render(<ConfirmHost />)
    await expect.element(waiting).not.toBeInTheDocument()
  }

  open(study)
  await begin()
  await leave()
  // A dashboard mounted anew must know of the running backup, so that can't be kept in the state
  // of the old one.
  open(study)
  await expect.element(waiting).toBeVisible()
  backup.resolve({ output_path: '/backups/tea.zip' })
  await expect.element(page.getByRole('status')).toHaveTextContent('Backup saved as tea.zip.')
  await button('Dismiss').click()
  // The pressed button vanishes with its notice, and the focus has to land on something that
  // remains.
  await expect.element(button('Add interview')).toHaveFocus()

  await begin()
  await leave()
  // With no dashboard to show it, the failure comes as a dialog, and in plain words instead of the
  // system's code.
  backup.reject(new Error('ENOSPC: no space left on device, write'))
  await expect.element(page.getByRole('alertdialog')).toHaveTextContent('run out of space')
})
