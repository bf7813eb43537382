import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import type { TranscriptionOptions } from '../../shared/jobs/transcription'
import { addInterview } from '../../testing/addInterview'
import {
  ALONE,
  CONVERT,
  HALF,
  IDENTIFY,
  RECORDING,
  RESULT,
  type Steps,
  studyToTranscribe,
  TRANSCRIBE,
  WAIT,
  WITH_SPEAKERS,
  WORDS,
} from '../../testing/studyToTranscribe'
import { getDb } from '../store/database'
import { projectDir, userDataDir } from '../store/dataFolder'
import { getTranscriptMeta, listTranscripts } from '../store/interviews'
import { getJob } from '../store/jobs'
import { getAudioFile } from '../store/recordings'
import { setSetting } from '../store/settings'
import { listSpeakers } from '../store/speakers'
import { loadTranscript } from '../store/transcriptDocuments'
import {
  killAllWorkers,
  runningWorkerCount,
  runningWorkersForProject,
  sideBySide,
} from './runningWorkers'

test('a recording becomes an interview with speakers, and the bar never goes back', async () => {
  const { page, project, start, news, ended, files } = await studyToTranscribe()
  const { jobId, transcriptId } = await start(WITH_SPEAKERS)
  const running = { status: 'running', worker_running: true }
  expect(await page.ask('job.get', jobId)).toMatchObject(running)
  await expect(page.ask('transcript.load', project, transcriptId)).rejects.toThrow(
    'This interview is still being transcribed.',
  )

  const message = '2 speakers identified: SPEAKER_00: 1 turn · 4s; SPEAKER_01: 1 turn · 2m 00s'
  const ending = { message, outcome: 'speakers-found' }
  expect(await ended(jobId)).toMatchObject({ status: 'succeeded', progress: 1, ...ending })
  const step = { jobId, status: 'running', message: 'Half.' }
  expect(news()).toEqual([
    { ...step, progress: 0, stage: 'starting', message: 'Preparing…' },
    { ...step, progress: 0.025, stage: 'preprocessing' },
    { ...step, progress: 0.35, stage: 'working' },
    { ...step, progress: 0.825, stage: 'working' },
    { jobId, status: 'succeeded', progress: 1, ...ending, transcriptId },
  ])
  expect(loadTranscript(project, transcriptId).segments).toMatchObject([
    { line_number: 1, speaker: 'Speaker 1', text: 'When was that?' },
    { line_number: 2, speaker: 'Speaker 2', text: 'In March. I think.' },
  ])
  const interview = { title: 'Interview 01', diarized: true, language: null }
  expect(getTranscriptMeta(transcriptId)).toMatchObject(interview)
  expect(listSpeakers(transcriptId)).toEqual(['Speaker 1', 'Speaker 2'])
  expect(files('audio')).toEqual(['march.mp3', 'recordin-processed.wav'])
  expect(files('transcripts')).toEqual([`${transcriptId}.json`])
})

test('a first draft without speakers is joined into turns too', async () => {
  const { project, start, ended } = await studyToTranscribe()
  const { jobId, transcriptId } = await start()
  expect(await ended(jobId)).toMatchObject({ status: 'succeeded', message: null })
  const { segments } = loadTranscript(project, transcriptId)
  expect(segments.map(({ text }) => text)).toEqual(['When was that? In March. I think.'])
})

const CONVERTED = 'recordin-processed.wav'
const PART = 'echo part >'

const stops: [step: keyof Steps, written: string, left: 'words' | 'nothing', converted: boolean][] =
  [
    ['preprocess_audio', `${PART} "$4"; ${PART} "\${4%.part}.1a2b3c4d.part"`, 'nothing', false],
    ['transcribe', `${PART} "$4"; ${PART} "\${4%.json}.1a2b3c4d.part"`, 'nothing', true],
    ['transcribe', TRANSCRIBE, 'words', true],
    ['diarize', `${PART} "\${6%.json}.1a2b3c4d.part"`, 'words', true],
  ]
for (const [step, written, left, converted] of stops) {
  test(`stopping ${step} leaves ${left} after "${written}"`, async () => {
    const script = [written, `echo '{"type":"progress","message":"Now."}'`, WAIT].join('\n')
    const study = await studyToTranscribe({ [step]: script })
    const { page, project, start, news, files } = study
    const { jobId, transcriptId } = await start(WITH_SPEAKERS)
    await expect.poll(() => news().at(-1)?.message).toBe('Now.')
    expect(await page.ask('job.cancel', jobId)).toEqual({ ok: true })
    expect(await page.ask('job.cancel', jobId)).toEqual({ ok: false })

    expect(getJob(jobId)).toMatchObject({ status: 'cancelled', error: null })
    expect(news().at(-1)).toEqual({ jobId, status: 'cancelled', progress: 0 })
    expect(files('audio')).toEqual(converted ? ['march.mp3', CONVERTED] : ['march.mp3'])
    const interviews = left === 'words' ? [transcriptId] : []
    expect(listTranscripts(project).map(({ id }) => id)).toEqual(interviews)
    expect(files('transcripts')).toEqual(interviews.map((id) => `${id}.json`))
    if (left === 'words') {
      expect(loadTranscript(project, transcriptId).segments).toEqual(WORDS.segments)
    }
  })
}

test('no process is called after the recording that it converts', async () => {
  const script = ['echo "$@" > arguments', CONVERT, RESULT].join('\n')
  const { start, ended } = await studyToTranscribe({ preprocess_audio: script })
  const { jobId } = await start()
  expect(await ended(jobId)).toMatchObject({ status: 'succeeded' })
  const told = readFileSync(join(userDataDir(), 'worker/arguments'), 'utf8')
  expect(told).toMatch(/^--input \S+\.mp3 /)
  expect(told).not.toContain('march.mp3')
})

test('several jobs convert one recording, each undisturbed by the others', async () => {
  const untilTold = 'while [ ! -e go ]; do sleep 0.02; done'
  const script = ['echo half > "$4"', HALF, untilTold, CONVERT, RESULT].join('\n')
  const study = await studyToTranscribe({ preprocess_audio: script })
  const { page, project, start, news, halfWay, ended, files } = study
  const [stopped, ...others] = [await start(), await start(), await start()]
  await halfWay(3)
  await page.ask('job.cancel', stopped.jobId)
  writeFileSync(join(userDataDir(), 'worker/go'), '')
  for (const { jobId } of others) expect((await ended(jobId))?.status).toBe('succeeded')
  await expect.poll(() => files('audio')).toEqual(['march.mp3', CONVERTED])
  expect(readFileSync(join(projectDir(project), 'audio', CONVERTED), 'utf8')).toBe('sound')

  const { jobId } = await start()
  await ended(jobId)
  const own = news().filter((event) => event.jobId === jobId)
  expect(own.map(({ progress }) => progress)).toEqual([0, 0.525, 1])
})

test('a job waits until there is memory for it, and is stopped or asked about like any other', async () => {
  const study = await studyToTranscribe({ transcribe: [HALF, WAIT].join('\n') })
  const { page, project, start, news, ended } = study
  sideBySide.limit = 1
  const [first, second, third] = [await start(), await start(), await start()]
  await study.halfWay(2)
  const waiting = { status: 'queued', worker_running: true, started_at: null }
  expect(await page.ask('job.get', second.jobId)).toMatchObject(waiting)
  expect(news()).toContainEqual({ jobId: third.jobId, status: 'queued', progress: 0 })
  expect(runningWorkersForProject(project)).toBe(3)

  expect(await page.ask('job.cancel', second.jobId)).toEqual({ ok: true })
  expect(getTranscriptMeta(second.transcriptId)).toBeNull()
  writeFileSync(join(userDataDir(), 'worker/transcribe.py'), `${TRANSCRIBE}\n${RESULT}`)
  await page.ask('job.cancel', first.jobId)
  expect((await ended(third.jobId))?.status).toBe('succeeded')
  expect(getJob(second.jobId)?.started_at).toBeNull()
})

test('quitting ends the jobs that wait, and begins none of them', async () => {
  const { start, halfWay } = await studyToTranscribe({ preprocess_audio: [HALF, WAIT].join('\n') })
  sideBySide.limit = 1
  const jobs = [await start(), await start()]
  await halfWay()
  killAllWorkers()
  expect(runningWorkerCount()).toBe(0)
  expect(jobs.map(({ jobId }) => getJob(jobId)?.status)).toEqual(['cancelled', 'cancelled'])
})

test('a recording that is deleted while it is converted leaves no copy', async () => {
  const untilDeleted = 'while [ -e "$(dirname "$2")/march.mp3" ]; do sleep 0.02; done'
  const script = [HALF, untilDeleted, 'echo sound > "$4"', RESULT].join('\n')
  const study = await studyToTranscribe({ preprocess_audio: script })
  const { jobId } = await study.start()
  await study.halfWay()
  await study.page.ask('audio.remove', RECORDING)
  const error = 'The recording was deleted while it was being prepared.'
  // Its name may be a person's, and goes with it.
  const label = 'Interview 01'
  expect(await study.ended(jobId)).toMatchObject({ status: 'failed', error, label })
  expect([study.files('audio'), study.files('transcripts')]).toEqual([[], []])
  expect([getAudioFile(RECORDING), listTranscripts(study.project)]).toEqual([null, []])
})

test('a job that broke off forgets the name of its recording once that is deleted', async () => {
  const study = await studyToTranscribe({
    preprocess_audio: 'echo "No sound in march.mp3" >&2; exit 1',
  })
  const { jobId } = await study.start()
  const message = expect.stringContaining('march.mp3')
  expect(await study.ended(jobId)).toMatchObject({ label: 'march.mp3', message })
  await study.page.ask('audio.remove', RECORDING)
  expect(JSON.stringify(getJob(jobId))).not.toContain('march.mp3')
})

test('a study that is renamed during a transcription has its new title in the interview too', async () => {
  const untilTold = 'while [ ! -e go ]; do sleep 0.02; done'
  const transcribe = [HALF, untilTold, TRANSCRIBE, RESULT].join('\n')
  const study = await studyToTranscribe({ transcribe })
  const { jobId, transcriptId } = await study.start()
  await study.halfWay(2)
  await study.page.ask('project.rename', study.project, 'Shores')
  writeFileSync(join(userDataDir(), 'worker/go'), '')
  await study.ended(jobId)
  expect(loadTranscript(study.project, transcriptId)).toMatchObject({
    project_title: 'Shores',
    participant_pseudonym: 'Participant',
  })
})

const diskIsFull = (full: boolean) => getDb().pragma(`query_only = ${full ? 'on' : 'off'}`)

test('a full disk costs no words, and an interview is opened once there is room', async () => {
  const untilTold = 'while [ ! -e go ]; do sleep 0.02; done'
  const transcribe = [HALF, untilTold, HALF, TRANSCRIBE, RESULT].join('\n')
  const { start, news, halfWay, files } = await studyToTranscribe({ transcribe })
  const { jobId, transcriptId } = await start()
  await halfWay(2)
  diskIsFull(true)
  writeFileSync(join(userDataDir(), 'worker/go'), '')
  await expect.poll(() => files('transcripts')).toEqual([`${transcriptId}.json`])
  await expect.poll(runningWorkerCount).toBe(0)
  expect(news().at(-1)?.status).toBe('running')
  diskIsFull(false)
  await expect.poll(() => getJob(jobId)?.status, { timeout: 10_000 }).toBe('succeeded')
  expect(news().at(-1)).toMatchObject({ status: 'succeeded', transcriptId })
})

test('a job that can’t be noted as stopped is stopped all the same', async () => {
  const transcribe = [HALF, WAIT].join('\n')
  const { page, project, start, news, halfWay } = await studyToTranscribe({ transcribe })
  const { jobId } = await start()
  await halfWay(2)
  diskIsFull(true)
  expect(await page.ask('job.cancel', jobId)).toEqual({ ok: true })
  expect(news().at(-1)).toEqual({ jobId, status: 'cancelled', progress: 0 })
  diskIsFull(false)
  await expect.poll(() => getJob(jobId)?.status, { timeout: 10_000 }).toBe('cancelled')
  expect(listTranscripts(project)).toEqual([])
})

const doubts: [what: string, data: object, options: TranscriptionOptions, said: string][] = [
  [
    'half of a recording',
    { duration_seconds: 148 },
    ALONE,
    'Only 02:28 of 05:02 could be read from this recording',
  ],
  [
    'another language than the chosen one',
    { duration_seconds: 301, spoken_instead: 'de' },
    ALONE,
    'This recording sounds like German, not English',
  ],
  [
    'half of a recording with its speakers',
    { duration_seconds: 148 },
    WITH_SPEAKERS,
    'add the new copy. 2 speakers identified',
  ],
]
for (const [what, data, options, said] of doubts) {
  test(`who has ${what} written down is told so`, async () => {
    const result = `echo '${JSON.stringify({ type: 'result', data })}'`
    const { start, ended } = await studyToTranscribe({ transcribe: `${TRANSCRIBE}\n${result}` })
    getDb().prepare('UPDATE audio_files SET duration_seconds = 302').run()
    const { jobId } = await start(options)
    const message = expect.stringContaining(said)
    expect(await ended(jobId)).toMatchObject({ outcome: 'words-in-doubt', message })
  })
}

test('the language that was heard is kept where none was chosen', async () => {
  const result = `echo '${JSON.stringify({ type: 'result', data: { language: 'de' } })}'`
  const { start, ended } = await studyToTranscribe({ transcribe: `${TRANSCRIBE}\n${result}` })
  const { jobId, transcriptId } = await start({ ...ALONE, language: 'auto' })
  await ended(jobId)
  expect(getTranscriptMeta(transcriptId)?.language).toBe('de')
})

const failures: [what: string, steps: Steps, error: string][] = [
  ['a conversion that wrote nothing', { preprocess_audio: RESULT }, 'ENOENT'],
  [
    'a transcription without a transcript',
    { transcribe: RESULT },
    'This interview could not be found on this Mac.',
  ],
  [
    'half a transcript',
    { transcribe: `echo '{"segments": [' > "$4"\n${RESULT}` },
    'This interview’s file is damaged',
  ],
  [
    'a worker with a reason',
    { transcribe: `echo '{"type":"error","message":"No words."}'` },
    'No words.',
  ],
  [
    'a worker that breaks off',
    { transcribe: 'echo Traceback >&2; exit 1' },
    'The transcription stopped before its words were written.',
  ],
]
for (const [what, steps, reason] of failures) {
  test(`${what} fails the job and leaves no interview`, async () => {
    const { project, start, news, ended, files } = await studyToTranscribe(steps)
    const { jobId } = await start(WITH_SPEAKERS)
    const error = expect.stringContaining(reason)
    expect(await ended(jobId)).toMatchObject({ status: 'failed', error, label: 'march.mp3' })
    expect(news().at(-1)).toMatchObject({ jobId, status: 'failed', progress: 0, error })
    expect([files('transcripts'), listTranscripts(project)]).toEqual([[], []])
  })
}

const voiceless: [what: string, diarize: string, reason: string][] = [
  ['fails', `echo '{"type":"error","message":"No voice."}'`, 'No voice.'],
  ['names no speakers', RESULT, 'The speakers that were found could not be read.'],
  ['keeps its result to itself', `${IDENTIFY}\n${RESULT}`, 'Something went wrong.'],
]
for (const [what, diarize, reason] of voiceless) {
  test(`an identification that ${what} doesn’t cost the words`, async () => {
    const { project, start, ended, files } = await studyToTranscribe({ diarize })
    const { jobId, transcriptId } = await start(WITH_SPEAKERS)
    const job = await ended(jobId)
    expect(job?.status).toBe('succeeded')
    expect(job?.message).toContain(`Transcript ready, but speaker identification failed: ${reason}`)
    const { segments } = loadTranscript(project, transcriptId)
    expect(segments.map(({ text }) => text)).toEqual(['When was that? In March. I think.'])
    expect(files('transcripts')).toEqual([`${transcriptId}.json`])
  })
}

test('what has succeeded can’t be cancelled any more, not even by quitting', async () => {
  const transcribe = [TRANSCRIBE, RESULT, WAIT].join('\n')
  const { page, project, start, ended } = await studyToTranscribe({ transcribe })
  const { jobId } = await start()
  await ended(jobId)
  expect(await page.ask('job.get', jobId)).toMatchObject({ worker_running: true })
  expect(await page.ask('job.cancel', jobId)).toEqual({ ok: false })
  killAllWorkers()
  expect(getJob(jobId)?.status).toBe('succeeded')
  expect(listTranscripts(project)).toHaveLength(1)
})

const titles: [next: string, ...taken: string[]][] = [
  ['Interview 04', 'Interview 01', 'Interview 03'],
  ['Interview 03', 'Interview 02'],
  ['Interview 100', ...Array.from({ length: 99 }, (_, index) => `${index}`)],
]
for (const [next, ...taken] of titles) {
  test(`${taken.length} interviews are followed by ${next}`, async () => {
    const { project, start } = await studyToTranscribe({ preprocess_audio: WAIT })
    for (const title of taken) addInterview(project, title)
    const { transcriptId } = await start()
    expect(getTranscriptMeta(transcriptId)?.title).toBe(next)
  })
}

test('a recording of another study is refused, and nothing is stored', async () => {
  const { page, project } = await studyToTranscribe()
  const start = (...args: unknown[]) => page.ask('transcription.start', ...args, { language: 'en' })
  await expect(start('none', RECORDING)).rejects.toThrow('Project not found.')
  const refusal = 'Audio file not found in this project.'
  await expect(start(project, 'none')).rejects.toThrow(refusal)
  expect(listTranscripts(project)).toEqual([])
})

test('a model for English takes no other language for English', async () => {
  const { page, project, start } = await studyToTranscribe()
  const model = join(userDataDir(), 'tiny.en')
  mkdirSync(model)
  for (const file of ['model.bin', 'config.json', 'tokenizer.json', 'vocabulary.txt']) {
    writeFileSync(join(model, file), '"<|en|>"')
  }
  await page.ask('model.setPath', model)
  setSetting('transcription_engine', 'whisper')
  const refusal = 'The transcription model “tiny.en” knows only English'
  await expect(start({ ...ALONE, language: 'de' })).rejects.toThrow(refusal)
  expect(listTranscripts(project)).toEqual([])
  const { transcriptId } = await start({ ...ALONE, language: 'auto' })
  expect(getTranscriptMeta(transcriptId)?.language).toBe('en')
})

test('an interview is never listed without the job that writes it', async () => {
  const { project, start } = await studyToTranscribe()
  getDb().exec(`CREATE TEMP TRIGGER full BEFORE INSERT ON jobs
    BEGIN SELECT RAISE(ABORT, 'The disk is full.'); END`)
  await expect(start()).rejects.toThrow('The disk is full.')
  expect(listTranscripts(project)).toEqual([])
})
