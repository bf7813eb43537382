/*
 * Checks how events and records are merged into the map of tracked jobs, whichever comes first.
 * Each test begins with an empty map and passes small numbers as the time, so that lastEventAt
 * shows which call set it.
 */
import { expect, test } from 'vitest'
import type { JobRecord } from '../../shared/study/jobRecords'
import { type TrackedJobs, withActive, withEvent, withRecord } from './trackedJobs'

const record: JobRecord = {
  id: 'job',
  project_id: 'tea',
  kind: 'diarize',
  status: 'running',
  label: 'Interview 03',
  params_json: '{"transcriptId":"third"}',
  progress: 0.2,
  message: 'Listening',
  outcome: null,
  error: null,
  started_at: '2026-01-01T10:00:00.000Z',
  finished_at: null,
  created_at: '2026-01-01T09:59:00.000Z',
  updated_at: '2026-01-01T10:00:05.000Z',
}
const none: TrackedJobs = new Map()

test('an event wins over a record in all that it carries, whichever comes first', () => {
  // The event's progress of 0.1 is below the record's 0.2, and the higher one is kept in both
  // orders. The record read at 9 leaves lastEventAt at 5, because no event came then.
  const event = { jobId: 'job', status: 'succeeded', progress: 0.1, message: 'Two voices' } as const
  const wanted = {
    project_id: 'tea',
    kind: 'diarize',
    label: 'Interview 03',
    status: 'succeeded',
    progress: 0.2,
    message: 'Two voices',
    transcriptId: 'third',
    started_at: record.started_at,
    lastEventAt: 5,
  }
  expect(withRecord(withEvent(none, event, 5), record, 9).get('job')).toMatchObject(wanted)
  expect(withEvent(withActive(none, [record], 1), event, 5).get('job')).toMatchObject(wanted)
})

test('a job that ended unheard has ended', () => {
  const heard = withEvent(
    none,
    { jobId: 'job', status: 'running', progress: 1, message: 'Half' },
    1,
  )
  // A working job met by an ended record takes the record's status and message, so "Half" gives
  // way to undefined.
  const ended = { ...record, status: 'succeeded', message: null } as const
  expect(withRecord(heard, ended, 2).get('job')).toMatchObject({
    status: 'succeeded',
    message: undefined,
  })
})

test('progress never falls, and what an event leaves out stays', () => {
  const events = [
    { jobId: 'job', status: 'running', progress: 0.7, stage: 'transcribing', message: 'Half' },
    { jobId: 'job', status: 'running', progress: 0.4 },
    { jobId: 'job', status: 'failed', progress: 0, error: 'The disk is full.' },
  ] as const
  // Progress goes 0.7, 0.4, 0 and stays at 0.7. The failure carries no message, so "Half" remains;
  // a success would have cleared it.
  const jobs = events.reduce((list, event) => withEvent(list, event, 1), none)
  expect(jobs.get('job')).toMatchObject({
    status: 'failed',
    progress: 0.7,
    stage: 'transcribing',
    message: 'Half',
    error: 'The disk is full.',
  })
})

test('a finished draft says nothing of what was said on its way', () => {
  const onTheWay = { jobId: 'job', status: 'running', progress: 0.9, message: 'Saving.' } as const
  const done = { jobId: 'job', status: 'succeeded', progress: 1 } as const
  const heard = withEvent(withEvent(none, onTheWay, 1), done, 2)
  // The record still says running and "Listening", but a job that has ended by an event isn't set
  // back by it.
  expect(withRecord(heard, record, 3).get('job')?.message).toBeUndefined()
})

test('the list of active jobs changes nothing of a job that has been heard of', () => {
  // The cancelled job must survive a list that still has it as running, while the unknown id is
  // added after it.
  const heard = withEvent(none, { jobId: 'job', status: 'cancelled', progress: 0 }, 1)
  const jobs = withActive(heard, [record, { ...record, id: 'other' }], 2)
  expect([...jobs.values()].map(({ id, status }) => [id, status])).toEqual([
    ['job', 'cancelled'],
    ['other', 'running'],
  ])
})
