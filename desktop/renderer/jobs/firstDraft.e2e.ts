import { spawnSync } from 'node:child_process'
import { join } from 'node:path'
import { expect } from 'vitest'
import type { Kelpwick as Api } from '../../bridge/catalogue/catalogue'
import { test } from '../../testing/kelpwick'

declare const window: { kelpwick: Api }
declare const location: { hash: string }

const QUESTION = 'How did you first hear about the garden? '

test('a transcription is stopped, begun again, and found as a first draft', async ({
  kelpwick,
}) => {
  const { page } = kelpwick
  const spoken = join(kelpwick.dataFolder, 'Garden.wav')
  spawnSync('espeak-ng', ['-w', spoken, QUESTION.repeat(400)])
  kelpwick.answerBox(spoken)
  const screen = await page.evaluate(async () => {
    const { project, settings, audio } = window.kelpwick
    await settings.set('transcription_engine', 'mock')
    const { id } = await project.create({ title: 'Gardens', method_type: 'narrative' })
    return `#/projects/${id}/transcribe/${(await audio.import(id))?.id}`
  })
  const start = async () => {
    await page.evaluate((hash) => {
      location.hash = hash
    }, screen)
    await page.getByText(/^Garden\.wav · \d\d:\d\d$/).waitFor()
    await page.getByRole('button', { name: 'Start transcription' }).click()
    await page.getByRole('heading', { name: 'Creating your transcript' }).waitFor()
  }

  await start()
  await page.getByRole('button', { name: 'Stop…' }).click()
  // On a busy computer the words can be there by now, and then the button says less.
  await page.getByRole('alertdialog').getByRole('button', { name: /^Stop/ }).click()
  await page.getByRole('heading', { name: 'Processing cancelled' }).waitFor()

  await start()
  await page.getByRole('link', { name: 'Projects', exact: true }).click()
  await page.getByText('Interview 01 · being transcribed on this Mac').waitFor()
  await page.getByText('Interview 01: first draft ready').waitFor({ timeout: 40_000 })
  await page.getByRole('button', { name: 'Listen back' }).click()
  await page.waitForURL(/\/transcript\//)
  expect(await page.getByText('first draft ready').count()).toBe(0)
})
