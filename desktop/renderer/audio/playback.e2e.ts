/*
 * Plays a spoken recording in the running app, skips ahead, pauses, resumes and deletes it,
 * reading the place from the seek slider throughout. Each step starts from the state the last one
 * left.
 */
import { spawnSync } from 'node:child_process'
import { join } from 'node:path'
import { expect } from 'vitest'
import type { Kelpwick as Api } from '../../bridge/catalogue/catalogue'
import { test } from '../../testing/kelpwick'

/**
 * Types only: the function given to `evaluate` runs in the page, where these exist.
 */
declare const window: { kelpwick: Api }
declare const location: { hash: string }

test('a recording is heard from the list, from any place in it, until it is deleted', async ({
  kelpwick,
}) => {
  const { page } = kelpwick
  const spoken = join(kelpwick.dataFolder, 'Garden.wav')
  // Needs `espeak-ng` on the machine. The repeats make the speech long enough to skip ten seconds
  // and play on.
  spawnSync('espeak-ng', ['-w', spoken, 'How did you first hear about the garden? '.repeat(40)])
  kelpwick.answerBox(spoken)
  await page.evaluate(async () => {
    const { id } = await window.kelpwick.project.create({ title: 'Gardens' })
    await window.kelpwick.audio.import(id)
    location.hash = `/projects/${id}/transcripts`
  })
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  const slider = page.getByRole('slider', { name: 'Seek' })
  const time = async () => Number(await slider.inputValue())

  await button('Play Garden.wav').click()
  await button('Pause recording').waitFor()
  await expect.poll(time).toBeGreaterThan(0.5)
  await button('Forward 10 seconds').click()
  await expect.poll(time).toBeGreaterThan(10.5)
  await button('Pause recording').click()
  await button('Play Garden.wav').click()
  // Started again from the list, it goes on from where it was paused.
  await expect.poll(time).toBeGreaterThan(11)

  await button('Options for Garden.wav').click()
  await button('Delete recording').click()
  await button('Delete audio').click()
  await page.getByText('Your interviews start here').waitFor()
  // `count` doesn't wait, so the empty list has to appear first.
  expect(await slider.count()).toBe(0)
})
