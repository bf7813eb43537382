import { HashRouter, Route, Routes } from 'react-router'
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { JobProgressEvent, JobWithWorker } from '../../shared/study/jobRecords'
import { api } from '../../testing/api'
import { makeJob } from '../../testing/makeJob'
import { makeInterview, makeStudy } from '../../testing/makeProject'
import { clearPage, root } from '../../testing/pageRoot'
import { Processing } from './Processing'
import '../frame/base.css'

const { job, history } = api

const transcription: JobWithWorker = {
  ...makeJob({ progress: 0.3, message: 'Transcribed 3:05 of 42:10' }),
  worker_running: true,
}
const done: JobWithWorker = {
  ...transcription,
  status: 'succeeded',
  progress: 1,
  finished_at: '2026-01-01T10:02:05.000Z',
}
const identification: JobWithWorker = { ...done, kind: 'diarize' }
const identified = {
  ...{ undo: 'Identify speakers', undoId: 'step', undoMeta: { transcriptId: 'third' } },
  redo: null,
}

let listeners: ((event: JobProgressEvent) => void)[]
const push = (event: JobProgressEvent) => listeners.forEach((hear) => void hear(event))

beforeEach(() => {
  history.next.mockResolvedValue({ undo: null, redo: null })
  listeners = []
  job.onProgress.mockImplementation((listener) => {
    listeners.push(listener)
    return () => undefined
  })
})

function open(project = 'tea') {
  location.hash = `/projects/${project}/processing/job`
  root.render(
    <HashRouter>
      <Routes>
        <Route path="projects/:projectId/processing/:jobId" element={<Processing />} />
      </Routes>
    </HashRouter>,
  )
}

const heading = (name: string) => page.getByRole('heading', { level: 1, name })
const button = (name: string) => page.getByRole('button', { name, exact: true })
const link = (name: string) => page.getByRole('link', { name })
const progress = (name: string) => page.getByRole('progressbar', { name })

test('what is heard before the record has been read is newer than it', async () => {
  let answer: (record: JobWithWorker) => void = () => undefined
  job.get.mockReturnValue(
    new Promise((resolve) => {
      answer = resolve
    }),
  )
  open()
  await expect.element(heading('Preparing your interview')).toBeVisible()
  push({ jobId: 'job', status: 'running', progress: 0.6, stage: 'diarizing' })
  push({ jobId: 'other', status: 'failed', progress: 0, error: 'Not of this page.' })
  answer(transcription)
  await expect.element(heading('Creating your transcript')).toBeVisible()
  const bar = progress('Telling the voices apart.')
  await expect.element(bar).toHaveAttribute('aria-valuenow', '60')
  push({ jobId: 'job', status: 'cancelled', progress: 0 })
  await expect.element(progress('Stopped')).toHaveAttribute('aria-valuenow', '0')
  await expect.element(heading('Processing cancelled')).toBeVisible()
  await expect.element(button('Back to interviews')).toBeVisible()
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument()
})

test('a transcription that ended long ago still leads to its interview', async () => {
  job.get.mockResolvedValue(done)
  open()
  await expect.element(heading('The first draft is ready')).toBeVisible()
  await expect.element(page.getByText('2m 05s elapsed')).toBeVisible()
  await expect
    .element(link('Listen back'))
    .toHaveAttribute('href', '#/projects/tea/transcript/third')
})

test('words that were written before it was stopped can be read', async () => {
  const stopped = { ...transcription, status: 'cancelled' } as const
  api.project.get.mockResolvedValue(makeStudy({ transcripts: [makeInterview({ id: 'third' })] }))
  job.get.mockResolvedValue(stopped)
  open()
  const transcript = link('Open transcript')
  await expect.element(transcript).toHaveAttribute('href', '#/projects/tea/transcript/third')
  await expect.element(page.getByText('The words are written')).toBeVisible()
  await expect.element(page.getByRole('progressbar')).not.toBeInTheDocument()
})

test('what came of an identification is said, and one voice is no success', async () => {
  const message = 'Only one speaker was detected.'
  job.get.mockResolvedValue({ ...identification, message, outcome: 'one-voice' })
  open()
  await expect.element(heading('Processing complete')).toBeVisible()
  await expect.element(page.getByRole('status')).toHaveTextContent(message)
  await clearPage()

  const voices = 'SPEAKER_00: 3 turns · 4s 1 line changed while this ran and kept its speaker.'
  job.get.mockResolvedValue({ ...identification, message: voices, outcome: 'speakers-found' })
  open()
  await expect.element(heading('Speakers identified')).toBeVisible()
  await expect.element(page.getByText('Speaker 1: 3 turns · 4s 1 line changed')).toBeVisible()
})

test('a failure tells no story, and keeps the last words of the worker for those who look', async () => {
  const error = 'The transcription stopped before its words were written.'
  const message = 'The worker exited unexpectedly (code 1).'
  job.get.mockResolvedValue({ ...transcription, status: 'failed', error, message })
  open()
  await expect.element(page.getByRole('alert')).toHaveTextContent(error)
  await expect.element(page.getByText('Unable to finish')).toBeVisible()
  await expect.element(page.getByRole('progressbar')).not.toBeInTheDocument()
  await expect.element(page.getByText(message)).not.toBeInTheDocument()
  await page.getByText('Processing details').click()
  await expect.element(page.getByText(message)).toBeVisible()
})

test('a job of another project is not shown', async () => {
  job.get.mockResolvedValue(done)
  open('coffee')
  await expect.element(page.getByRole('alert')).toHaveTextContent('could not be found')
  await expect.element(heading('Processing stopped')).toBeVisible()
  await expect.element(page.getByText('Interview 03')).not.toBeInTheDocument()
})

test('a speaker identification is undone only while it is the last change', async () => {
  job.get.mockResolvedValue(identification)
  history.next.mockResolvedValue(identified)
  // As the main process answers when another step is the next.
  history.undo.mockResolvedValueOnce(null)
  history.undo.mockResolvedValue({ label: identified.undo, files: [] })
  open()
  const transcript = link('Open transcript')
  const address = '#/projects/tea/transcript/third'
  await expect.element(transcript).toHaveAttribute('href', `${address}?identified=1`)
  await button('Undo speaker identification').click()
  await expect.element(button('Undo speaker identification')).not.toBeInTheDocument()
  await expect.element(page.getByRole('alert')).toHaveTextContent('Something else has changed')
  await clearPage()

  open()
  await button('Undo speaker identification').click()
  await expect.element(page.getByRole('status')).toHaveTextContent('as they were before')
  await expect.element(transcript).toHaveAttribute('href', address)
  await expect.element(transcript).toHaveFocus()
  expect(history.undo.mock.lastCall).toEqual(['tea', 'step'])
})

test('while the game is open, it and one line about the work are all there is', async () => {
  job.get.mockResolvedValue(transcription)
  open()
  await button('Play while you wait').click()
  await expect.element(page.getByRole('region', { name: 'Optional waiting game' })).toBeVisible()
  await expect.element(button('Back to interviews')).not.toBeInTheDocument()
  await expect.element(page.getByRole('progressbar')).toHaveAttribute('aria-valuenow', '30')
  push({ jobId: 'job', status: 'succeeded', progress: 1, transcriptId: 'third' })
  await expect.element(link('Listen back')).toBeVisible()
  await button('Hide game').click()
  await expect.element(link('Listen back')).toHaveFocus()
})

test('what is written while one waits is kept, and can be gone on with', async () => {
  job.get.mockResolvedValue(transcription)
  api.project.get.mockResolvedValue(makeStudy())
  api.diary.add.mockImplementation(async (_project, entry) => ({
    ...{ id: 'new', title: '', text: '', tags: [], transcript_id: '', links: [] },
    ...{ created_at: '', updated_at: '', ...entry },
  }))
  open()
  await button('Write about it').click()
  await userEvent.keyboard('She was late.')
  await button('Close').click()
  await expect.element(button('Carry on writing')).toHaveFocus()
  await userEvent.keyboard('{Enter}')
  await expect
    .element(page.getByRole('textbox', { name: 'Reflection' }))
    .toHaveValue('She was late.')
  push({ jobId: 'job', status: 'succeeded', progress: 1 })
  await expect.element(heading('The first draft is ready')).toBeVisible()
  await button('Save entry').click()
  await expect.element(page.getByText('Kept in your diary.')).toBeVisible()
  await expect.element(button('Write more')).not.toBeInTheDocument()
  expect(api.diary.add.mock.calls).toMatchObject([['tea', { transcript_id: 'third' }]])
})
