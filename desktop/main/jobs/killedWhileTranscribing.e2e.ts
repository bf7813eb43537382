import { spawnSync } from 'node:child_process'
import { readdirSync } from 'node:fs'
import { join } from 'node:path'
import { expect } from 'vitest'
import type { Kelpwick as Api } from '../../bridge/catalogue/catalogue'
import { test } from '../../testing/kelpwick'

declare const window: { kelpwick: Api }

test('an application killed while it transcribes leaves the recording, and nothing half done', async ({
  kelpwick,
}) => {
  const spoken = join(kelpwick.dataFolder, 'Garden.wav')
  spawnSync('espeak-ng', ['-w', spoken, 'How did you first hear about the garden? '.repeat(200)])
  kelpwick.answerBox(spoken)
  const study = await kelpwick.page.evaluate(async () => {
    const { project, settings, audio } = window.kelpwick
    await settings.set('transcription_engine', 'mock')
    const { id } = await project.create({ title: 'Gardens' })
    return { project: id, recording: (await audio.import(id))?.id ?? '' }
  })
  const start = () =>
    kelpwick.page.evaluate(async ({ project, recording }) => {
      const { transcription } = window.kelpwick
      return transcription.start(project, recording, { language: 'en', diarize: false })
    }, study)
  const job = (jobId: string) => kelpwick.page.evaluate((id) => window.kelpwick.job.get(id), jobId)
  const files = (folder: string) =>
    readdirSync(join(kelpwick.dataFolder, 'projects', study.project, folder))

  const { jobId } = await start()
  await expect.poll(async () => (await job(jobId))?.message).toMatch(/^Transcribed/)
  await kelpwick.crash()
  await kelpwick.start()
  expect(await job(jobId)).toMatchObject({ status: 'failed', worker_running: false })
  expect([files('audio').length, files('transcripts')]).toEqual([2, []])
  const detail = await kelpwick.page.evaluate(
    (id) => window.kelpwick.project.get(id),
    study.project,
  )
  expect(detail).toMatchObject({ transcripts: [], transcribing: [] })

  const again = await start()
  await expect
    .poll(async () => (await job(again.jobId))?.status, { timeout: 20_000 })
    .toBe('succeeded')
  expect(files('transcripts')).toHaveLength(1)
})
