/*
 * Opens the application with a study of one recording, where shell scripts do the steps of a
 * transcription. Their results lie ready in the worker's folder, and the scripts copy them to the
 * paths that they are given. The object answered starts a job through the page's request, follows
 * it by the messages that the page received, and learns of its end from the job store.
 */
import { readdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect } from 'vitest'
import { sideBySide } from '../main/jobs/runningWorkers'
import { projectDir, userDataDir } from '../main/store/dataFolder'
import { getJob, isActive } from '../main/store/jobs'
import { createProject } from '../main/store/projects'
import type { TranscriptionOptions } from '../shared/jobs/transcription'
import type { JobProgressEvent, JobRecord } from '../shared/study/jobRecords'
import { addRecording } from './addRecording'
import { makeDocument } from './makeTurn'
import { openApplication } from './openApplication'
import { standInWorker } from './standInWorker'

export const RESULT = `echo '{"type":"result"}'`
/**
 * With `exec` the sleep takes the shell's place, so a signal to the step's process ends the
 * waiting itself and leaves no child behind.
 */
export const WAIT = 'exec sleep 60'
/** Says that half of the step is done. */
export const HALF = `echo '{"type":"progress","stage":"working","progress":0.5,"message":"Half."}'`

/** Write each step's output, which its arguments name. */
export const CONVERT = 'cp "$2" "$4"'
/**
 * The bare file name is looked up where the step runs, so that has to be the worker's folder, into
 * which `studyToTranscribe` writes the words.
 */
export const TRANSCRIBE = 'cp words.json "$4"'
/**
 * The output is the sixth argument here, where the other two steps have it as the fourth.
 */
export const IDENTIFY = 'cp voices.json "$6"'

/**
 * The segments are counted as in `SPEAKERS`: one for the first voice and two for the second.
 */
const VOICES = {
  speaker_count: 2,
  per_speaker: {
    SPEAKER_00: { segments: 1, speaking_time_s: 4.4 },
    SPEAKER_01: { segments: 2, speaking_time_s: 119.6 },
  },
  needs_review_segments: 0,
  single_speaker: false,
}
/**
 * The JSON stands between single quotes in the shell, so no value in it may contain an apostrophe.
 */
export const VOICES_RESULT = `echo '${JSON.stringify({ type: 'result', data: VOICES })}'`

const STEPS = {
  preprocess_audio: [HALF, CONVERT, RESULT].join('\n'),
  transcribe: [HALF, TRANSCRIBE, RESULT].join('\n'),
  diarize: [HALF, IDENTIFY, VOICES_RESULT].join('\n'),
}
export type Steps = Partial<typeof STEPS>

/** Three sentences, of which two are one turn once their speakers are known. */
export const WORDS = {
  ...makeDocument(
    { start: 0, end: 4, text: 'When was that?' },
    { start: 5, end: 6, text: 'In March.' },
    { start: 6.5, end: 8, text: 'I think.' },
  ),
  project_title: 'Tides',
}
/**
 * One speaker for each sentence of `WORDS`, in the same order. The last two are alike, which is
 * what joins those sentences into one turn.
 */
const SPEAKERS = ['SPEAKER_00', 'SPEAKER_01', 'SPEAKER_01']
const HEARD = makeDocument(...SPEAKERS.map((speaker) => ({ speaker })))

export const ALONE: TranscriptionOptions = { language: 'en', diarize: false }
export const WITH_SPEAKERS: TranscriptionOptions = {
  language: 'auto',
  diarize: true,
  speakers: { num_speakers: 2, min_speakers: null, max_speakers: null },
}

export const RECORDING = 'recording-of-march'

/** The open application with a study, its one recording, and shell scripts in place of the worker's steps. */
export async function studyToTranscribe(changed: Steps = {}) {
  const { page } = await openApplication()
  sideBySide.limit = 3 // However little memory this computer has.
  standInWorker({ ...STEPS, ...changed })
  // `standInWorker` has made this folder by now, so it has to run before these two files are
  // written.
  writeFileSync(join(userDataDir(), 'worker/words.json'), JSON.stringify(WORDS))
  writeFileSync(join(userDataDir(), 'worker/voices.json'), JSON.stringify(HEARD))
  const project = createProject({ title: 'Tides' }).id
  // The content needn't be sound, since `CONVERT` only copies it.
  writeFileSync(join(projectDir(project), 'audio/march.mp3'), 'sound')
  const march = { original_filename: 'march.mp3', stored_path: 'audio/march.mp3', format: 'mp3' }
  addRecording(project, RECORDING, march)

  const news = () =>
    page.received.flatMap((message): JobProgressEvent[] => {
      // Messages without a payload are left out. The cast checks nothing, so a payload of another
      // kind would come through as well.
      const { payload } = message as { payload?: JobProgressEvent }
      return payload ? [payload] : []
    })
  return {
    page,
    project,
    /** What the page was told about jobs. */
    news,
    // The reply is read for the job's id alone, and the transcript's id comes from the parameters
    // stored with the job. If the job isn't stored, `JSON.parse` gets an empty text and throws.
    async start(options = ALONE): Promise<{ jobId: string; transcriptId: string }> {
      const reply = await page.ask('transcription.start', project, RECORDING, options)
      const { jobId } = reply as { jobId: string }
      return { jobId, ...JSON.parse(getJob(jobId)?.params_json ?? '') }
    },
    /** Waits until so many steps have said that half of their work is done. */
    halfWay: (steps = 1) =>
      expect.poll(() => news().filter(({ message }) => message === 'Half.')).toHaveLength(steps),
    // Asks the store and not the page's messages, and reads the job once more after the wait, so
    // the record answered is that of the ended job.
    async ended(jobId: string): Promise<JobRecord | null> {
      await expect.poll(() => isActive(getJob(jobId))).toBe(false)
      return getJob(jobId)
    },
    files: (folder: 'audio' | 'transcripts') =>
      readdirSync(join(projectDir(project), folder)).sort(),
  }
}
