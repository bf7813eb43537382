/*
 * Checks which paths count as already showing a job, with a running transcription as the base and
 * variants that differ in one field.
 */
import { expect, test } from 'vitest'
import { shownElsewhere } from './shownElsewhere'
import type { TrackedJob } from './trackedJobs'

const transcription: TrackedJob = {
  id: 'job',
  project_id: 'tea',
  kind: 'transcribe',
  label: 'Interview 03',
  status: 'running',
  progress: 0.5,
  transcriptId: 'third',
  started_at: '2026-01-01T10:00:00.000Z',
  lastEventAt: 0,
}
const identification: TrackedJob = { ...transcription, kind: 'diarize' }
const failed: TrackedJob = { ...transcription, status: 'failed' }
/**
 * An empty project_id is what newlyMet gives a job that is known from an event alone.
 */
const unread: TrackedJob = { ...transcription, project_id: '' }

/**
 * The last row matters because an empty project_id builds the path "/projects/", which would equal
 * the path given here if the empty id weren't ruled out first. The failed job shows the other
 * exception: its own processing page counts, the project's page doesn't.
 */
const cases: [job: string, TrackedJob, path: string, shown: boolean][] = [
  ['a transcription', transcription, '/projects/tea', true],
  ['a transcription', transcription, '/projects/tea/transcripts', true],
  ['a transcription', transcription, '/projects/tea/transcript/third', true],
  ['a transcription', transcription, '/projects/tea/transcript/first', false],
  ['a transcription', transcription, '/projects/coffee', false],
  ['a transcription', transcription, '/projects/tea/studio', false],
  ['an identification', identification, '/projects/tea/transcripts', false],
  ['an identification', identification, '/projects/tea/transcript/third', true],
  ['a failed job', failed, '/projects/tea', false],
  ['a failed job', failed, '/projects/tea/processing/job', true],
  ['a job not read yet', unread, '/projects/', false],
]
for (const [job, record, path, shown] of cases) {
  test(`${job} is ${shown ? 'shown already' : 'not shown'} by ${path}`, () =>
    expect(shownElsewhere(record, path)).toBe(shown))
}
