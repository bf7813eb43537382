import { spawnSync } from 'node:child_process'
import { join } from 'node:path'
import { expect } from 'vitest'
import type { Kelpwick as Api } from '../../bridge/catalogue/catalogue'
import { test } from '../../testing/kelpwick'

declare const window: { kelpwick: Api }
declare const location: { hash: string }

test('a recording becomes an interview that is renamed, marked as done and deleted', async ({
  kelpwick,
}) => {
  const spoken = join(kelpwick.dataFolder, 'Garden.wav')
  spawnSync('espeak-ng', ['-w', spoken, 'How did you first hear about the garden?'])
  await kelpwick.page.evaluate(async () => {
    await window.kelpwick.settings.set('transcription_engine', 'mock')
    const { id } = await window.kelpwick.project.create({ title: 'Gardens' })
    location.hash = `/projects/${id}/transcripts`
  })
  const button = (name: string) => kelpwick.page.getByRole('button', { name, exact: true })
  const row = (name: string) => kelpwick.page.getByRole('listitem').filter({ hasText: name })

  await kelpwick.page.getByText('Your interviews start here').waitFor()
  kelpwick.answerBox(spoken)
  await button('Add interview').click()
  await button('Start transcription').click()
  await kelpwick.page.waitForURL(/\/processing\//)
  await kelpwick.page.getByRole('link', { name: 'Interviews' }).click()
  await row('Interview 01').getByRole('button', { name: 'Edit transcript' }).waitFor()

  await button('Options for Interview 01').click()
  await button('Rename interview').click()
  await kelpwick.page.getByRole('textbox').fill('Ruth')
  await kelpwick.page.keyboard.press('Enter')
  await button('Options for Ruth').click()
  await button('Mark as done').click()
  await row('Ruth').getByText('Done', { exact: true }).waitFor()

  await kelpwick.restart()
  await kelpwick.page.getByRole('link', { name: 'Projects', exact: true }).click()
  await kelpwick.page.getByRole('link', { name: /Gardens/ }).click()
  await kelpwick.page.getByRole('link', { name: 'Interviews' }).click()
  await row('Ruth').getByText('Done', { exact: true }).waitFor()
  await button('Options for Ruth').click()
  await button('Delete transcript').click()
  await kelpwick.page.getByRole('alertdialog').getByText('Delete transcript').click()
  await kelpwick.page.getByRole('heading', { name: 'Ready to transcribe' }).waitFor()
  expect(await row('Ruth').count()).toBe(0)
  await row('Garden.wav').getByRole('button', { name: 'Transcribe' }).waitFor()
})
