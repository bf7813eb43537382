/*
 * Takes a recorded interview through the running app and the real engine: stopped once, started
 * again, then opened and compared with what was spoken. The steps build on each other, since the
 * second start uses the recording imported before the first.
 */
import { join } from 'node:path'
import { expect } from 'vitest'
import type { Kelpwick as Api } from '../../bridge/catalogue/catalogue'
import { test } from '../../testing/kelpwick'
import { INTERVIEW, recordInterview } from '../../testing/recordInterview'

/**
 * Types for the callbacks that run inside the page, where these globals exist; the test itself
 * runs in Node.
 */
declare const window: { kelpwick: Api }
declare const location: { hash: string }

/** Milliseconds for the real engine, on a busy computer with two cores. */
const PATIENCE = 300_000

/**
 * Lower case and without punctuation, so that only the words are compared.
 */
const wordsOf = (text: string): string[] => text.toLowerCase().match(/\w+/g) ?? []

test('a transcription is stopped, begun again, and found as a first draft with two speakers', {
  timeout: PATIENCE + 60_000,
}, async ({ kelpwick }) => {
  const { page } = kelpwick
  const spoken = join(kelpwick.dataFolder, 'Garden.wav')
  // Five minutes, most of them silent so that they are soon heard.
  recordInterview(spoken, { pause: 28 })
  // Must come before the import below, which is given no path of its own.
  kelpwick.answerBox(spoken)
  const screen = await page.evaluate(async () => {
    const { project, audio } = window.kelpwick
    const { id } = await project.create({ title: 'Gardens', method_type: 'narrative' })
    return `#/projects/${id}/transcribe/${(await audio.import(id))?.id}`
  })
  const start = async () => {
    // The address is passed as an argument because the callback can't see the variables of the
    // test.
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
  await page
    .getByRole('listitem')
    .getByText('Interview 01: first draft ready')
    .waitFor({ timeout: PATIENCE })
  await page.getByRole('button', { name: 'Listen back' }).click()
  await page.waitForURL(/\/transcript\//)
  // Opening the interview must also clear the news about its draft.
  expect(await page.getByText('first draft ready').count()).toBe(0)

  const turns = page.getByLabel(/^Text for line/)
  await expect.poll(() => turns.count()).toBe(INTERVIEW.flat().length)
  const speakers = page.getByRole('button', { name: /speaker for line/ })
  // Nine characters are just "Speaker 1"; whatever else the button says is cut off.
  const labels = (await speakers.allInnerTexts()).map((text) => text.slice(0, 9))
  // Each entry of the interview is an exchange of two turns, so the labels have to alternate.
  expect(labels).toEqual(INTERVIEW.flatMap(() => ['Speaker 1', 'Speaker 2']))
  const texts = await Promise.all((await turns.all()).map((turn) => turn.inputValue()))
  const heard = wordsOf(texts.join(' '))
  const said = wordsOf(INTERVIEW.flat().join(' '))
  // Order and frequency don't count: a word is missed only if it turns up nowhere. With 200 spoken
  // words, at most 19 may be missed.
  const missed = said.filter((word) => !heard.includes(word))
  // Each kind of processor calculates a little differently.
  expect(missed.length, missed.join(' ')).toBeLessThan(0.1 * said.length)
})
