/*
 * Drives the running app through the coding of an interview. Each test writes its own study while
 * the app is stopped, starts it and walks from the projects to the reader. Words are chosen with
 * the mouse and coded from the keyboard. The quotes that result, on the cards or from the app's
 * own annotations, are compared with the text of the turn, so an offset that slips by one letter
 * shows.
 */
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { makeStudyIn } from '../../../../tools/study/makeStudyIn'

/**
 * Both are used only in callbacks for evaluate, which run in the page and not in the process of
 * the test.
 */
declare const localStorage: object
declare const innerHeight: number

import { holdAnswers } from '../../../testing/holdAnswers'
import { type Kelpwick, test } from '../../../testing/kelpwick'
import { selectWords } from '../../../testing/selectWords'

/** Opens a study of one recorded interview where it is coded. */
async function readInterview(kelpwick: Kelpwick): Promise<void> {
  // The app is stopped first, so that it finds the study's files complete when it starts again.
  await kelpwick.quit()
  makeStudyIn(kelpwick.dataFolder, {
    ...{ interviews: 1, turns: 80, extracts: 0, steps: 0 },
    ...{ method: 'grounded_theory', recordings: true },
  })
  await kelpwick.start()
  await openReader(kelpwick)
}

async function openReader({ page }: Kelpwick): Promise<void> {
  await page.getByRole('link', { name: 'Projects', exact: true }).click()
  await page.getByRole('link', { name: /Second starts/ }).click()
  await page.getByRole('link', { name: 'Analysis', exact: true }).click()
  await page
    .getByRole('button', { name: /Read (and|&) code/ })
    .first()
    .click()
  await page.getByRole('button', { name: 'Code', exact: true }).click()
}

const turn = (page: Page, line: number) => page.locator('[data-turn-words]').nth(line - 1)

/** Drags over all words of a turn, with a rest while they are spoken, and lets go beside them. */
async function dragOver(page: Page, line: number): Promise<void> {
  // Mouse positions are counted from the viewport, so the turn has to be within it. The box is
  // null for an element that is not visible.
  const box = await turn(page, line).boundingBox()
  if (!box) throw new Error('The turn is not in view.')
  await page.mouse.move(box.x + 1, box.y + 14)
  await page.mouse.down()
  await page.mouse.move(box.x + 60, box.y + 14, { steps: 4 })
  // Long enough for the ink of the spoken words to draw the paragraph anew in the middle of the
  // drag, which the selection has to outlive.
  await page.waitForTimeout(700)
  // Ends 20 pixels to the right of the words and 14 above their lower edge, so the last line is
  // taken to its end while the button comes up outside the paragraph.
  await page.mouse.move(box.x + box.width + 20, box.y + box.height - 14, { steps: 4 })
  await page.mouse.up()
}

const form = (page: Page) => page.getByRole('form', { name: 'Code selected passage' })
/**
 * Passage cards are known by the opening quotation mark their names begin with.
 */
const passages = (page: Page) => page.getByRole('button', { name: /^“/ })

async function code(page: Page, name: string): Promise<void> {
  await page.getByLabel('Code label').fill(name)
  await page.keyboard.press('Enter')
  // Without this wait the next step could begin with the form still open.
  await form(page).waitFor({ state: 'detached' })
}

test('words are coded in the turn that is heard, and an interview opens where it was left', async ({
  kelpwick,
}) => {
  await readInterview(kelpwick)
  const { page } = kelpwick
  await page.getByRole('button', { name: 'Play', exact: true }).click()
  // The drag must not start before the turn is really being heard.
  await page.locator('[data-playback-active]').waitFor()
  await dragOver(page, 1)
  const words = (await turn(page, 1).textContent()) ?? ''
  expect(await form(page).locator('blockquote').textContent()).toBe(`“${words}”`)
  await code(page, 'Leaving')
  expect(await passages(page).allTextContents()).toEqual([`“${words}”`])

  await page.getByRole('button', { name: 'Pause', exact: true }).click()
  // Of 80 turns, 20 follow this one, so there is text enough below for it to be scrolled to the
  // top.
  await turn(page, 60).evaluate((row) => row.scrollIntoView())
  const read = await turn(page, 60).textContent()
  const kept = ({ page }: Kelpwick) => page.evaluate(() => JSON.stringify(localStorage))
  // The place is kept as JSON inside a string, and stringify escapes its quotes once more, hence
  // the backslash. It has to be stored before the restart, or there would be nothing to come back
  // to.
  await expect.poll(() => kept(kelpwick)).toContain('line\\":60')
  await kelpwick.restart()
  await openReader(kelpwick)
  const { page: reopened } = kelpwick
  const isInView = () =>
    turn(reopened, 60).evaluate((row) => {
      // The upper half of the window is enough: in one 800 pixels high, a turn at 40 passes, while
      // one at 500 or above the upper edge does not.
      const { top } = row.getBoundingClientRect()
      return 0 < top && top < innerHeight / 2
    })
  await expect.poll(isInView).toBe(true)
  expect(await turn(reopened, 60).textContent()).toBe(read)
  expect(await passages(reopened).allTextContents()).toEqual([`“${words}”`])
  // This time the reader is not opened again: having come back to the place once must not have
  // overwritten it.
  await kelpwick.restart()
  expect(await kept(kelpwick)).toContain('line\\":60')
})

test('words that are coded are chosen once more, from their first letter on', async ({
  kelpwick,
}) => {
  await readInterview(kelpwick)
  const { page } = kelpwick
  // Up to nine letters from the fourth on, so the words lie inside the turn and not at its start.
  const words = ((await turn(page, 2).textContent()) ?? '').slice(3, 12).trim()
  for (const name of ['Quince', 'Medlar']) {
    await selectWords(page, turn(page, 2), words)
    await code(page, name)
    // Not a double click with the next press.
    await turn(page, 4).click()
  }
  // Two codes on one card. Had the second choice begun a letter off, there would be another quote
  // and a second card.
  expect(await passages(page).allTextContents()).toEqual([`“${words}”`])
  await page.getByText('Medlar', { exact: true }).filter({ visible: true }).first().waitFor()
})

test('after a correction was undone, the words that are chosen are the ones that are coded', async ({
  kelpwick,
}) => {
  await readInterview(kelpwick)
  const { page } = kelpwick
  const words = await turn(page, 2).textContent()
  await page.getByRole('link', { name: 'Edit transcript' }).click()
  // This puts 11 characters before the words, so offsets taken from the corrected text would be 11
  // too far once it is undone.
  await page.getByLabel('Text for line 2', { exact: true }).fill(`Well, yes. ${words}`)
  await page.getByText('Saved', { exact: true }).waitFor()
  await openReader(kelpwick)
  await page.getByText(`Well, yes. ${words}`).waitFor()
  await page.getByRole('button', { name: /^Undo/ }).click()
  // The drag waits until the corrected text has gone from the page.
  await page.getByText(`Well, yes. ${words}`).waitFor({ state: 'detached' })
  await dragOver(page, 2)
  await code(page, 'Leaving')
  expect(await passages(page).allTextContents()).toEqual([`“${words}”`])
})

test.for([
  ['grounded_theory', 'on the words'],
  ['reflexive_ta', 'on the words'],
  ['grounded_theory', 'beside the text'],
] as const)(
  'words that are selected while others of the same answer are still being coded are coded next: %s, the pointer %s',
  async ([method, pointer], { kelpwick }) => {
    await kelpwick.quit()
    const size = { interviews: 1, turns: 20, extracts: 0, steps: 0 }
    const { projectId } = makeStudyIn(kelpwick.dataFolder, { ...size, method })
    await kelpwick.start()
    await openReader(kelpwick)
    const { page } = kelpwick
    const answer = turn(page, 2)
    const said = (await answer.textContent()) ?? ''
    // Asks the app and not the page, so the check is the same for each method, however its reader
    // draws passages.
    const coded = () =>
      page.evaluate(
        async (id) => (await window.kelpwick.annotations.list(id)).map(({ quote }) => quote),
        projectId,
      )
    // Characters 0 to 6 and 12 to 19 of one turn: two stretches that do not touch.
    const [first, next] = [said.slice(0, 7), said.slice(12, 20)]
    await selectWords(page, answer, first)
    await page.keyboard.type('Quince')
    // Keeps the answer to the first code back until answerNow is called, so that it arrives while
    // the next words are being selected.
    await holdAnswers(kelpwick, async (answerNow) => {
      await page.keyboard.press('Enter')
      await selectWords(page, answer, next, async () => {
        if (pointer === 'beside the text') await page.mouse.move(20, 300, { steps: 3 })
        answerNow()
        await expect.poll(coded).toEqual([first])
      })
    })
    // No field is clicked first. The name arrives only if the second selection outlived the answer
    // and led to a field that has the focus.
    await page.keyboard.type('Medlar')
    await page.keyboard.press('Enter')
    await expect.poll(coded).toEqual([first, next])
  },
)
