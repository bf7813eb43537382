import { join } from 'node:path'
import { expect, test } from 'vitest'
import type { Waveform } from '../../shared/jobs/transcription'
import type { JobProgressEvent, JobRecord } from '../../shared/study/jobRecords'
import type { AudioFileRow } from '../../shared/study/projectRecords'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { openApplication } from '../../testing/openApplication'
import { INTERVIEW, recordInterview } from '../../testing/recordInterview'
import { userDataDir } from '../store/dataFolder'
import { setSetting } from '../store/settings'

/** As the set-up leaves it, with its models. */
function useRealWorker(): void {
  const inRepository = (path: string) => new URL(`../../../${path}`, import.meta.url).pathname
  setSetting('worker_dir', inRepository('python-worker'))
  setSetting('whisper_model_dir', inRepository('desktop/build-resources/whisper-base'))
  setSetting('diarisation_model_dir', inRepository('desktop/build-resources/diarisation-models'))
}

test('a spoken interview is imported, transcribed and given its speakers', {
  timeout: 300_000,
}, async () => {
  const { shell, page } = await openApplication()
  useRealWorker()
  const spoken = join(userDataDir(), 'interview.wav')
  recordInterview(spoken)
  shell.chooseFile = async () => spoken

  const { id: project } = (await page.ask('project.create', { title: '-Coping' })) as { id: string }
  const recording = (await page.ask('audio.import', project)) as AudioFileRow
  expect(recording).toMatchObject({ format: 'wav (pcm_s16le)', sample_rate: 16_000 })
  const length = recording.duration_seconds as number
  expect(length).toBeGreaterThan(25)

  const speakers = { num_speakers: 2, min_speakers: null, max_speakers: null }
  const options = { language: 'en', diarize: true, speakers }
  const { jobId } = (await page.ask('transcription.start', project, recording.id, options)) as {
    jobId: string
  }
  const job = async () => (await page.ask('job.get', jobId)) as JobRecord
  await expect.poll(async () => (await job()).status, { timeout: 240_000 }).not.toBe('running')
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

test('speakers who are identified afterwards get turns of their own, and an older copy keeps them', {
  timeout: 300_000,
}, async () => {
  const { shell, page } = await openApplication()
  useRealWorker()
  const recorded = join(userDataDir(), 'interview.wav')
  recordInterview(recorded)
  shell.chooseFile = async () => recorded
  const { id: project } = (await page.ask('project.create', { title: 'Garden' })) as { id: string }
  const { id: recording } = (await page.ask('audio.import', project)) as AudioFileRow

  const finished = async (started: unknown): Promise<string> => {
    const { jobId } = started as { jobId: string }
    const job = async () => (await page.ask('job.get', jobId)) as JobRecord
    await expect.poll(async () => (await job()).status, { timeout: 240_000 }).toBe('succeeded')
    return JSON.parse((await job()).params_json ?? '').transcriptId
  }
  const options = { language: 'en', diarize: false }
  const interview = await finished(
    await page.ask('transcription.start', project, recording, options),
  )
  const load = async () =>
    (await page.ask('transcript.load', project, interview)) as TranscriptDocument
  const joined = await load()
  expect(joined.segments.length).toBeLessThan(INTERVIEW.length)

  await finished(await page.ask('diarization.start', project, interview, { num_speakers: 2 }))
  const { segments } = await load()
  const asked = segments.map(({ text }) => /^(how|what|who)/i.test(text))
  expect(asked).toEqual(INTERVIEW.flatMap(() => [true, false]))
  expect(segments.map(({ speaker }) => speaker)).toEqual(
    asked.map((isQuestion) => (isQuestion ? 'Speaker 1' : 'Speaker 2')),
  )
  await page.ask('transcript.save', project, interview, joined)
  expect((await load()).segments).toEqual(segments)
  await page.ask('history.undo', project)
  await page.ask('history.undo', project)
  expect((await load()).segments).toEqual(joined.segments)
})
