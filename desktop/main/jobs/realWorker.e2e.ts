import { spawnSync } from 'node:child_process'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import type { Waveform } from '../../shared/jobs/transcription'
import type { JobProgressEvent, JobRecord } from '../../shared/study/jobRecords'
import type { AudioFileRow } from '../../shared/study/projectRecords'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { openApplication } from '../../testing/openApplication'
import { userDataDir } from '../store/dataFolder'
import { setSetting } from '../store/settings'

const QUESTION = 'How did you first hear about the garden? '

test('a spoken interview is imported, transcribed and given its speakers', async () => {
  const { shell, page } = await openApplication()
  setSetting('worker_dir', new URL('../../../python-worker', import.meta.url).pathname)
  setSetting('transcription_engine', 'mock')
  const spoken = join(userDataDir(), 'interview.wav')
  spawnSync('espeak-ng', ['-w', spoken, QUESTION.repeat(20)])
  shell.chooseFile = async () => spoken

  const { id: project } = (await page.ask('project.create', { title: '-Coping' })) as { id: string }
  const recording = (await page.ask('audio.import', project)) as AudioFileRow
  expect(recording).toMatchObject({ format: 'wav (pcm_s16le)', sample_rate: 22_050 })
  const length = recording.duration_seconds as number
  expect(length).toBeGreaterThan(40)

  const speakers = { num_speakers: 2, min_speakers: null, max_speakers: null }
  const options = { language: 'en', diarize: true, speakers }
  const { jobId } = (await page.ask('transcription.start', project, recording.id, options)) as {
    jobId: string
  }
  const job = async () => (await page.ask('job.get', jobId)) as JobRecord
  await expect.poll(async () => (await job()).status, { timeout: 60_000 }).not.toBe('running')
  const { status, message, params_json } = await job()
  expect([status, message]).toEqual([
    'succeeded',
    expect.stringMatching(/^2 speakers identified: /),
  ])

  const news = page.received.flatMap((received) => {
    const { payload } = received as { payload?: JobProgressEvent }
    return payload ? [payload.progress] : []
  })
  expect(news).toEqual(news.toSorted((a, b) => a - b))

  const { transcriptId } = JSON.parse(params_json ?? '')
  const load = () => page.ask('transcript.load', project, transcriptId)
  const { segments, project_title } = (await load()) as TranscriptDocument
  expect(project_title).toBe('-Coping')
  expect(new Set(segments.map(({ speaker }) => speaker))).toEqual(
    new Set(['Speaker 1', 'Speaker 2']),
  )
  expect(segments.at(-1)?.end).toBeGreaterThan(0.8 * length)
  const waveform = (await page.ask('audio.waveform', project, recording.id)) as Waveform
  expect(waveform.duration).toBeCloseTo(length, 1)
})
