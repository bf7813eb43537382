import { HashRouter } from 'react-router'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import type { JobProgressEvent, JobRecord, JobWithWorker } from '../../shared/study/jobRecords'
import { api } from '../../testing/api'
import { makeJob } from '../../testing/makeJob'
import { root } from '../../testing/pageRoot'
import { ConfirmHost } from '../frame/dialogs/ConfirmHost'
import { JobsProvider } from './JobsProvider'
import { ProcessingBar } from './ProcessingBar'
import '../frame/base.css'

const { job } = api

const interview: JobWithWorker = { ...makeJob(), worker_running: false }
let records: Map<string, JobWithWorker>
let push: (event: JobProgressEvent) => void

beforeEach(() => {
  records = new Map()
  job.listActive.mockImplementation(async () => [...records.values()])
  job.get.mockImplementation(async (id) => records.get(id) ?? null)
  job.onProgress.mockImplementation((listener) => {
    push = listener
    return () => undefined
  })
})

afterEach(() => {
  vi.useRealTimers()
})

function open(...running: Partial<JobRecord>[]) {
  for (const fields of running) {
    const record = { ...interview, ...fields }
    records.set(record.id, record)
  }
  location.hash = '/projects'
  root.render(
    <HashRouter>
      <JobsProvider>
        <main tabIndex={-1} />
        <ProcessingBar />
        <ConfirmHost />
      </JobsProvider>
    </HashRouter>,
  )
}

const button = (name: string) => page.getByRole('button', { name, exact: true })
const rows = () => page.getByRole('listitem')

test('a transcription is in sight from its first event until its first draft is opened', async () => {
  open()
  await expect.poll(() => job.onProgress.mock.calls).toHaveLength(1)
  push({ jobId: 'job', status: 'running', progress: 0, stage: 'starting', message: 'Preparing…' })
  await expect.element(rows()).toHaveTextContent('An interview · being transcribed on this Mac')
  records.set('job', interview)
  const message = 'Transcribed 3:05 of 42:10'
  push({ jobId: 'job', status: 'running', progress: 0.1, stage: 'transcribing', message })
  await expect.element(rows()).toHaveTextContent('Interview 03')
  await expect.element(rows()).toHaveTextContent('03:05 of 42:10')
  location.hash = '/projects/tea'
  await expect.element(rows()).not.toBeInTheDocument()
  location.hash = '/projects/coffee'
  const voices = { message: '1 speakers identified: SPEAKER_00: 3 turns · 4s' }
  push({ jobId: 'job', status: 'succeeded', progress: 1, transcriptId: 'third', ...voices })
  await expect.element(rows()).toHaveTextContent('Interview 03: first draft ready')
  await expect.element(rows()).toHaveTextContent('Speaker 1: 3 turns')
  await button('Listen back').click()
  await expect.poll(() => location.hash).toBe('#/projects/tea/transcript/third')
  location.hash = '/projects/coffee'
  await expect.element(rows()).not.toBeInTheDocument()
})

test('what ended leaves after six seconds, but for a first draft and a failure', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true })
  open(
    { id: 'draft' },
    { id: 'voices', kind: 'diarize' },
    { id: 'stopped', label: 'Interview 04' },
    { id: 'broken', label: 'Interview 05' },
  )
  await expect.element(rows().nth(3)).toBeVisible()
  push({ jobId: 'draft', status: 'succeeded', progress: 1 })
  push({ jobId: 'voices', status: 'succeeded', progress: 1, message: '2 speakers identified' })
  push({ jobId: 'stopped', status: 'cancelled', progress: 0 })
  push({ jobId: 'broken', status: 'failed', progress: 0, error: 'The disk is full.' })
  await expect.element(rows().getByText('Identifying speakers Interview 03: done')).toBeVisible()
  await expect.element(rows().getByText('Transcribing Interview 04: stopped')).toBeVisible()
  vi.advanceTimersByTime(6000)
  await expect.element(rows().getByText('Interview 03: first draft ready')).toBeVisible()
  await expect.element(rows().getByText('The disk is full.')).toBeVisible()
  await expect.element(rows().nth(2)).not.toBeInTheDocument()
  await button('Clear finished jobs (2)').click()
  await expect.element(rows()).not.toBeInTheDocument()
})

test('what still runs stands above what ended, and the way to clear that above both', async () => {
  const broken = ['first', 'second', 'third']
  open(...broken.map((id) => ({ id })), { id: 'last', label: 'Interview 05' })
  await expect.element(rows().nth(3)).toBeVisible()
  for (const jobId of broken) push({ jobId, status: 'failed', progress: 0 })
  await expect
    .element(page.getByRole('region', { name: 'Background jobs' }))
    .toHaveTextContent(/^Clear finished jobs \(3\)Interview 05 · being transcribed/)
})

test('a job that has been silent for ten minutes is asked after', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true })
  open({})
  await expect.element(rows()).toBeVisible()
  records.set('job', { ...interview, worker_running: true })
  vi.advanceTimersByTime(11 * 60_000)
  await expect.element(page.getByText('Still working.')).toBeVisible()
  records.set('job', { ...interview, worker_running: false })
  vi.advanceTimersByTime(60_000)
  await expect.element(page.getByText('It has stopped.')).toBeVisible()
  await expect.element(button('Stop…')).not.toBeInTheDocument()
})

test('stopping asks first, in the words of what is going on', async () => {
  open({})
  await button('Stop…').click()
  const question = page.getByRole('alertdialog', { name: 'Stop transcribing Interview 03?' })
  await question.getByRole('button', { name: 'Keep going' }).click()
  expect(job.cancel).not.toHaveBeenCalled()
  push({ jobId: 'job', status: 'running', progress: 0.7, stage: 'diarizing' })
  await button('Stop…').click()
  await expect.element(page.getByRole('alertdialog')).toHaveTextContent('already written')
  await page.getByRole('alertdialog').getByRole('button', { name: 'Stop' }).click()
  expect(job.cancel.mock.calls).toEqual([['job']])
})

test('the focus stays in the bar while rows leave it, and then goes to the screen', async () => {
  open({ id: 'first' }, { id: 'second' })
  await expect.element(rows().nth(1)).toBeVisible()
  for (const jobId of ['first', 'second']) push({ jobId, status: 'failed', progress: 0 })
  await expect.element(button('Dismiss').nth(1)).toBeVisible()
  await button('Dismiss').nth(1).click()
  await expect.element(rows().nth(1)).not.toBeInTheDocument()
  await expect.element(button('Dismiss')).toHaveFocus()
  await button('Dismiss').click()
  await expect.element(page.getByRole('main')).toHaveFocus()
})
