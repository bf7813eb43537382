import type * as Fs from 'node:fs'
import { renameSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { restartAfterCrash } from '../../testing/openApplication'
import {
  HALF,
  RESULT,
  studyToTranscribe,
  WAIT,
  WITH_SPEAKERS,
  WORDS,
} from '../../testing/studyToTranscribe'
import { projectDir } from '../store/dataFolder'
import { getTranscriptMeta } from '../store/interviews'
import { getJob } from '../store/jobs'

/** A file that this test run could always remove, being its owner or root. */
const stuck = vi.hoisted(() => ({ ending: '' }))
vi.mock('node:fs', async (original) => {
  const fs = await original<typeof Fs>()
  const rmSync: typeof fs.rmSync = (path, options) => {
    if (stuck.ending && String(path).endsWith(stuck.ending)) throw new Error('EPERM: in use')
    fs.rmSync(path, options)
  }
  return { ...fs, rmSync }
})

const log: string[] = []
beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation((line) => void log.push(line))
})
afterEach(() => {
  vi.restoreAllMocks()
  log.splice(0)
  stuck.ending = ''
})

test('what a crash interrupted is removed at the next start, once', async () => {
  const script = ['echo half > "$4"', HALF, WAIT].join('\n')
  const study = await studyToTranscribe({ preprocess_audio: script })
  const { jobId } = await study.start()
  await study.halfWay()

  const { page } = await restartAfterCrash()
  expect(getJob(jobId)).toMatchObject({
    status: 'failed',
    error: expect.stringMatching(/^Interrupted: /),
  })
  expect([study.files('audio'), study.files('transcripts')]).toEqual([['march.mp3'], []])
  expect(await page.ask('project.get', study.project)).toMatchObject({ transcripts: [] })
  const line = `[kelpwick] Removed leftovers of aborted transcription ${jobId}: empty transcript row, 2 file(s)`
  expect(log).toEqual([line])
  await restartAfterCrash()
  expect(log).toEqual([line])
})

test('an interview that got its words is never judged again', async () => {
  const study = await studyToTranscribe({ diarize: [HALF, WAIT].join('\n') })
  const { transcriptId } = await study.start(WITH_SPEAKERS)
  await study.halfWay(3)
  const document = join(projectDir(study.project), `transcripts/${transcriptId}.json`)
  const isListed = () => getTranscriptMeta(transcriptId) !== null

  // Out of reach at the first start after the crash: that start decides nothing.
  writeFileSync(document, '{"segments": [')
  await restartAfterCrash()
  expect(isListed()).toBe(true)
  writeFileSync(document, JSON.stringify(WORDS))
  await restartAfterCrash()
  rmSync(document)
  await restartAfterCrash()
  expect([isListed(), log]).toEqual([true, []])
})

test('an interview is kept that the next start can’t reach, as its study lies on another drive', async () => {
  const study = await studyToTranscribe({ diarize: [HALF, WAIT].join('\n') })
  const { transcriptId } = await study.start(WITH_SPEAKERS)
  await study.halfWay(3)
  const folder = projectDir(study.project)
  renameSync(folder, `${folder}.away`)
  await restartAfterCrash()
  renameSync(`${folder}.away`, folder)
  expect(getTranscriptMeta(transcriptId)).not.toBeNull()
})

test('an interview whose drive is out of reach when its job ends is kept', async () => {
  const study = await studyToTranscribe({ transcribe: `ln -s "$4" "$4"\n${RESULT}` })
  const { jobId, transcriptId } = await study.start()
  expect(await study.ended(jobId)).toMatchObject({ status: 'failed' })
  expect(getTranscriptMeta(transcriptId)).not.toBeNull()
  expect(study.files('transcripts')).toEqual([`${transcriptId}.json`])
})

test('a leftover that can’t be deleted keeps nobody from starting, and goes another time', async () => {
  const script = ['echo half > "$4"', HALF, WAIT].join('\n')
  const study = await studyToTranscribe({ preprocess_audio: script })
  await study.start()
  await study.halfWay()
  stuck.ending = '.part'
  const { page } = await restartAfterCrash()
  expect(await page.ask('project.get', study.project)).toMatchObject({ transcripts: [] })
  expect(study.files('audio')).toHaveLength(2)
  expect(log[0]).toMatch(/^\[kelpwick\] Leftovers of aborted transcription .* stay for now:$/)
  stuck.ending = ''
  await restartAfterCrash()
  expect(study.files('audio')).toEqual(['march.mp3'])
})
