import { MemoryRouter, Route, Routes } from 'react-router'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { EMPTY_STUDY_CONTEXT } from '../../shared/records/studyContext'
import { DEFAULT_TODO_PREFS } from '../../shared/records/todos'
import type { JobRecord } from '../../shared/study/jobRecords'
import type { HeldInterview, ProjectDetailForScreens } from '../../shared/study/projectRecords'
import { api } from '../../testing/api'
import { makeJob } from '../../testing/makeJob'
import { makeInterview, makeRecording, makeStudy } from '../../testing/makeProject'
import { makeDocument } from '../../testing/makeTurn'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { ConfirmHost } from '../frame/dialogs/ConfirmHost'
import { PromptHost } from '../frame/dialogs/PromptHost'
import { createSaveQueue } from '../frame/saving/createSaveQueue'
import { joinUnsavedWork } from '../frame/saving/unsavedWork'
import { JobsProvider } from '../jobs/JobsProvider'
import { loadStudioSession, saveStudioSession } from '../studio/studioSession'
import { Dashboard } from './Dashboard'

const study = makeStudy({
  title: 'Living with tea | pilot',
  transcripts: [
    makeInterview({ pseudonymised: true, participant_details: '34,Liverpool' }),
    makeInterview({ id: 'ada', title: 'Ada', pseudonymised: true }),
  ],
})

const button = (name: string) => page.getByRole('button', { name, exact: true })
const row = (name: string) => page.getByRole('listitem').filter({ hasText: name })

beforeEach(() => {
  api.annotations.list.mockResolvedValue([])
  api.ipa.list.mockResolvedValue({ pets: [], gets: [] })
  api.transcript.load.mockResolvedValue(makeDocument({ text: 'At low tide.' }))
  api.diary.list.mockResolvedValue([])
  api.supervision.read.mockResolvedValue({ version: 1, meetings: [] })
  api.studyContext.get.mockResolvedValue(EMPTY_STUDY_CONTEXT)
  api.todos.list.mockResolvedValue([])
  api.todos.prefs.get.mockResolvedValue(DEFAULT_TODO_PREFS)
})

function open(project: ProjectDetailForScreens, jobs: JobRecord[] = []) {
  api.job.listActive.mockResolvedValue(jobs)
  api.project.get.mockResolvedValue(project)
  api.project.list.mockResolvedValue([])
  api.annotations.countsByTranscript.mockResolvedValue({ ruth: 1 })
  root.render(
    <MemoryRouter initialEntries={['/projects/tea']}>
      <PromptHost />
      <JobsProvider>
        <Routes>
          <Route path="/projects/:projectId" element={<Dashboard />} />
          <Route path="/projects/:projectId/processing/:jobId" element="Its progress" />
          <Route path="/projects/:projectId/transcripts" element="Its interviews" />
        </Routes>
      </JobsProvider>
    </MemoryRouter>,
  )
}

afterEach(() => {
  localStorage.clear()
})

test('each participant says where their interview has got to, and where work went on last', async () => {
  saveStudioSession('tea', { ...loadStudioSession('tea'), caseId: 'ada' })
  open(study)
  await expect.element(row('Ruth')).toHaveTextContent('34 · Liverpool')
  await expect.element(row('Ruth')).toHaveTextContent('In analysis')
  await expect.element(row('Ada')).toHaveTextContent('Ready to analyse')
  await expect.element(row('Ada')).toHaveTextContent('• Current')
  await expect.element(row('Ruth')).not.toHaveTextContent('Current')
})

test('a study that can’t be read says why, and opens once it can', async () => {
  api.project.get.mockRejectedValueOnce(new Error('The database is busy.'))
  open(study)
  await expect.element(page.getByRole('alert')).toHaveTextContent('The database is busy.')
  await button('Try again').click()
  await expect.element(row('Ruth')).toBeVisible()
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument()
})

test('a name is edited until the focus leaves its row', async () => {
  open(study)
  await button('Rename Ruth').click()
  await userEvent.keyboard('Ruth Bell')
  await button('More for Ruth').click()
  await userEvent.keyboard('{Escape}')
  await expect.element(page.getByLabelText('Interview name')).toBeVisible()
  expect(api.transcript.rename).not.toHaveBeenCalled()
  await button('More for Ada').click()
  expect(api.transcript.rename.mock.calls).toEqual([['ruth', 'Ruth Bell']])
})

test('emptied details are none, and refused ones can be stored once more', async () => {
  open(study)
  api.transcript.setDetails.mockResolvedValue(null as never)
  await button('Edit details for Ruth').click()
  await userEvent.keyboard('{Delete}{Enter}')
  api.transcript.setDetails.mockRejectedValueOnce(new Error('The disk is full.'))
  await button('Edit details for Ruth').click()
  await userEvent.keyboard('35{Enter}')
  await expect.element(page.getByRole('alert')).toHaveTextContent('The disk is full.')
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument()
  const details = api.transcript.setDetails.mock.calls.map(([, text]) => text)
  expect(details).toEqual([null, '35', '35'])
})

const leavings: [how: string, leave: () => Promise<void>, saved: string[][]][] = [
  ['a press beside them saves', () => button('More for Ada').click(), [['ruth', '35']]],
  ['Escape forgets', () => userEvent.keyboard('{Escape}'), []],
  ['Cancel forgets', () => button('Cancel').click(), []],
]
for (const [how, leave, saved] of leavings) {
  test(`${how} the details that were typed`, async () => {
    api.transcript.setDetails.mockResolvedValue(null as never)
    open(study)
    await button('Edit details for Ruth').click()
    await userEvent.keyboard('35')
    await leave()
    await expect.element(page.getByLabelText('Participant details')).not.toBeInTheDocument()
    expect(api.transcript.setDetails.mock.calls).toEqual(saved)
  })
}

const card = page.getByRole('region', { name: 'Continue your work' })

test('while the first recording is transcribed, the card leads there and nothing else is asked', async () => {
  const job = makeJob({ project_id: 'tea', label: 'Interview 01', status: 'running' })
  const held = { id: 'new', title: null, audio_file_id: 'tape', job_id: job.id }
  open({ ...study, transcripts: [], transcribing: [held] }, [job])
  await expect.element(card).toHaveTextContent('In progressInterview 01It is being transcribed')
  await expect.element(page.getByText('no statements yet')).toBeVisible()
  await expect.element(page.getByText('no interviews yet', { exact: true })).not.toBeInTheDocument()
  await expect.element(page.getByText('Nothing to do yet.')).toBeVisible()
  await expect.element(page.getByText('Add reflection')).not.toBeInTheDocument()
  await card.getByRole('button', { name: 'View progress' }).click()
  await expect.element(page.getByText('Its progress')).toBeVisible()
})

test('a first draft is listened back to, and named among the next steps', async () => {
  const draft = makeInterview({ id: 'bo', title: '', status: 'draft' })
  open({ ...study, transcripts: [draft, ...study.transcripts] })
  await expect
    .element(card)
    .toHaveTextContent('BeginUntitled interviewTheir interview is transcribed')
  await expect
    .element(page.getByRole('link', { name: 'Listen back to the untitled interview' }))
    .toHaveAttribute('href', '/projects/tea/transcript/bo')
  await expect.element(page.getByText('3 interviews, 1 in analysis')).toBeVisible()
  await expect.element(page.getByText('1 first draft')).toBeVisible()
})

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

test('a recording that waits is named, and leads to where it is transcribed', async () => {
  open({ ...study, transcripts: [], audioFiles: [makeRecording({ original_filename: 'Tea.mp3' })] })
  await expect.element(card).toHaveTextContent('BeginTea.mp3This recording is waiting')
  await expect.element(page.getByText('Participants appear here')).toBeVisible()
  await expect.element(page.getByText('no statements yet')).toBeVisible()
  await expect.element(page.getByText('no interviews yet', { exact: true })).not.toBeInTheDocument()
  await card.getByRole('button', { name: 'Go to Interviews' }).click()
  await expect.element(page.getByText('Its interviews')).toBeVisible()
})

test('a reflection that its first line names says it once', async () => {
  const times = { created_at: '2025-01-01', updated_at: '2025-01-01' }
  const text = 'Low tide.\nNobody there.'
  api.diary.list.mockResolvedValue([
    { id: 'low', title: 'Low tide.', text, tags: [], transcript_id: '', links: [], ...times },
  ])
  open(study)
  await expect.element(page.getByText('Nobody there.', { exact: true })).toBeVisible()
})

test('a saved backup is named by its file, and a cancelled one is not', async () => {
  open(study)
  const save = async () => {
    await button('Project actions').click()
    await button('Save backup').click()
  }
  api.project.backup.mockResolvedValueOnce({ output_path: 'C:\\Backups\\Tea.zip' })
  await save()
  await expect
    .element(page.getByRole('status'))
    .toHaveTextContent('Backup saved as Tea.zip. The list of pseudonyms is not in it.')
  api.project.backup.mockResolvedValueOnce(null)
  await save()
  await expect.element(page.getByRole('status')).not.toBeInTheDocument()
})

test('a copy of the study holds the last words, and a backup says which words it lacks', async () => {
  const write = vi.fn<() => Promise<void>>().mockRejectedValue(new Error('Its file is damaged.'))
  const saves = joinUnsavedWork(createSaveQueue(write, 60_000))
  const choose = async (action: string) => {
    await button('Project actions').click()
    await button(action).click()
  }
  open(study)
  await expect.element(row('Ada')).toBeVisible()
  saves.queue('tea:ada', 'Half a sentence')
  api.project.backup.mockResolvedValue({ output_path: '/backups/tea.zip' })
  await choose('Save backup')
  await expect
    .element(page.getByRole('status'))
    .toHaveTextContent(
      'Some words are not in it either, as they are not saved yet. Its file is damaged.',
    )

  await choose('Duplicate project')
  await expect.element(page.getByRole('alert')).toHaveTextContent('Its file is damaged.')
  expect(api.project.duplicate).not.toHaveBeenCalled()

  write.mockResolvedValue()
  await choose('Save backup')
  await expect.element(page.getByRole('status')).not.toHaveTextContent('Some words')
  expect(saves.getState()).toBe('saved')
})

test('a diary that can’t be read is named, and is not taken for an empty one', async () => {
  api.diary.list.mockRejectedValue(new Error('Could not read “diary.json”.'))
  open(study)
  await expect.element(page.getByText('Could not read “diary.json”.')).toBeVisible()
  await expect.element(row('Ada')).toBeVisible()
  expect(page.getByText(/no reflections yet|first reflection/).query()).toBeNull()
  api.diary.list.mockResolvedValue([])
  await button('Try again').click()
  await expect.element(page.getByText('no reflections yet')).toBeVisible()
})

test('a backup that takes minutes is followed from wherever the researcher is', async () => {
  const backup = { resolve: (_reply: object) => {}, reject: (_failure: Error) => {} }
  api.project.backup.mockImplementation(
    () => new Promise((resolve, reject) => Object.assign(backup, { resolve, reject })),
  )
  const begin = async () => {
    api.project.backup.mockClear()
    await button('Project actions').click()
    await button('Save backup').click()
    // Words that wait to be saved go first.
    await expect.poll(() => api.project.backup).toHaveBeenCalled()
  }
  const waiting = page.getByText('Saving a backup.')
  const leave = async () => {
    await expect.element(waiting).toBeVisible()
    root.render(<ConfirmHost />)
    await expect.element(waiting).not.toBeInTheDocument()
  }

  open(study)
  await begin()
  await leave()
  open(study)
  await expect.element(waiting).toBeVisible()
  backup.resolve({ output_path: '/backups/tea.zip' })
  await expect.element(page.getByRole('status')).toHaveTextContent('Backup saved as tea.zip.')
  await page.getByLabelText('Dismiss').click()
  await expect.poll(() => document.activeElement?.closest('main, section')).toBeTruthy()

  await begin()
  await leave()
  backup.reject(new Error('ENOSPC: no space left on device, write'))
  await expect.element(page.getByRole('alertdialog')).toHaveTextContent('run out of space')
})
