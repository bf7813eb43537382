/*
 * Takes the whole app through a session of noting and coding with the keyboard, then through undo,
 * redo and a restart. The locators are functions of a page, because the restarted app is looked at
 * through a page fetched anew.
 */
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { makeStudyIn } from '../../../../tools/study/makeStudyIn'
import { type Kelpwick, test } from '../../../testing/kelpwick'

/** Opens the analysis of a study of one interview, where it was left. */
async function openAnalysis({ page }: Kelpwick): Promise<void> {
  await page.getByRole('link', { name: 'Projects', exact: true }).click()
  await page.getByRole('link', { name: /Second starts/ }).click()
  await page.getByRole('link', { name: 'Analysis', exact: true }).click()
}

const words = (page: Page, line: number) => page.locator('[data-turn-words]').nth(line - 1)
/**
 * The name must match exactly, or the note 'W' would also be found in 'Why now?'.
 */
const noted = (text: string) => (page: Page) =>
  page.getByRole('button', { name: `Reading note: ${text}`, exact: true })
/**
 * The first letter typed on selected words begins the note; the rest is written in it.
 */
const begunNote = noted('W')
const note = noted('Why now?')
const label = (page: Page) => page.locator('[data-margin-label]', { hasText: 'Turning point' })

test('what is noted and coded from the keyboard is undone and redone, and is there after a restart', async ({
  kelpwick,
}) => {
  await kelpwick.quit()
  // The study starts without extracts, so that the label found later can only come from this test.
  makeStudyIn(kelpwick.dataFolder, {
    ...{ interviews: 1, turns: 60, extracts: 0, steps: 0 },
    ...{ method: 'reflexive_ta', recordings: true },
  })
  await kelpwick.start()
  await openAnalysis(kelpwick)
  const { page } = kelpwick
  await page.getByRole('button', { name: /Engage with your data/ }).click()
  await page.getByText(/A first reading of/).waitFor()

  await words(page, 40).focus()
  await page.keyboard.press('Shift+ArrowRight')
  await page.keyboard.type('Why now?')
  await page.keyboard.press('Escape')
  await note(page).waitFor()
  await page.getByRole('button', { name: 'Code', exact: true }).click()
  await words(page, 41).focus()
  await page.keyboard.press('Shift+ArrowRight')
  await page.keyboard.type('Turning point')
  await page.keyboard.press('Enter')
  await label(page).waitFor()

  // The note and what is written in it are two steps.
  await page.keyboard.press('Control+z')
  await label(page).waitFor({ state: 'detached' })
  await page.keyboard.press('Control+z')
  await begunNote(page).waitFor()
  await page.keyboard.press('Control+z')
  await begunNote(page).waitFor({ state: 'detached' })
  // Redo brings them back in the order in which they were made, and each must appear before the
  // next key is pressed.
  for (const back of [begunNote, note, label]) {
    await page.keyboard.press('Control+Shift+Z')
    await back(page).waitFor()
  }

  await kelpwick.quit()
  await kelpwick.start()
  await openAnalysis(kelpwick)
  await note(kelpwick.page).waitFor()
  await label(kelpwick.page).waitFor()
  const place = await words(kelpwick.page, 41).boundingBox()
  expect(place?.y).toBeGreaterThan(0)
  expect(place?.y).toBeLessThan(800)
})
