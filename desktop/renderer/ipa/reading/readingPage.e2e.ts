/*
 * Runs the app and works the analysis page as a reader would: notes are written, edited and undone
 * by keyboard and button, and words are chosen by mouse. The three tests begin with the same
 * helper, which puts a generated study in the data folder while the app is stopped and then goes
 * to its analysis. Results appear some time after an action, so they are waited for or polled.
 */
import { expect } from 'vitest'
import { makeStudyIn } from '../../../../tools/study/makeStudyIn'
import { type Kelpwick, test } from '../../../testing/kelpwick'
import { selectWords } from '../../../testing/selectWords'

async function openAnalysis({ page }: Kelpwick) {
  await page.getByRole('link', { name: 'Projects', exact: true }).click()
  await page.getByRole('link', { name: /Second starts/ }).click()
  await page.getByRole('link', { name: 'Analysis', exact: true }).click()
  await page.getByText('Opening').waitFor({ state: 'detached' })
}

async function openStudy(kelpwick: Kelpwick) {
  // The app is stopped while the study is written to its data folder and is started only
  // afterwards, so it comes up with that study already there.
  await kelpwick.quit()
  makeStudyIn(kelpwick.dataFolder, {
    ...{ interviews: 1, turns: 40, extracts: 0, steps: 0, method: 'ipa' },
  })
  await kelpwick.start()
  await openAnalysis(kelpwick)
}

test('what is written on words stands beside them after a restart, and can be undone', async ({
  kelpwick,
}) => {
  await openStudy(kelpwick)
  // The exact name matters: otherwise “Begins small” would also match the button of “Begins small,
  // and late”.
  const item = (name: string) => kelpwick.page.getByRole('button', { name, exact: true })
  const { keyboard } = kelpwick.page
  await item('Annotate').click()
  // The turn itself must hold the focus, since the arrow keys choose words only when they are
  // pressed on that element.
  await kelpwick.page.locator('[data-source-text]').nth(3).focus()
  await keyboard.press('Shift+ArrowRight')
  await keyboard.press('l')
  await keyboard.type('Begins small')
  await keyboard.press('Enter')
  await item('Linguistic note: Begins small').click()
  await keyboard.type(', and late')
  // No Enter ends this edit, so the app is restarted while the note is still being written. The
  // answer to the box is set beforehand, and the added words are expected to be there afterwards.
  kelpwick.answerBox('Close without saving')
  await kelpwick.restart()

  await openAnalysis(kelpwick)
  await item('Linguistic note: Begins small, and late').waitFor()
  // A single mark shows that the edit changed the note and did not add a second one.
  await expect.poll(() => kelpwick.page.locator('[data-note-mark]').count()).toBe(1)
  // The steps are undone in reverse: first the edit, which brings back the shorter text, then the
  // adding, which takes the note away.
  await kelpwick.page.getByRole('button', { name: 'Undo: Edit note' }).click()
  await item('Linguistic note: Begins small').waitFor()
  await kelpwick.page.getByRole('button', { name: 'Undo: Add linguistic note' }).click()
  await item('Linguistic note: Begins small').waitFor({ state: 'detached' })
})

test('fewer words are chosen out of those that are chosen already', async ({ kelpwick }) => {
  await openStudy(kelpwick)
  const { page } = kelpwick
  const question = page.locator('[data-source-text]').first()
  const drag = async (from: number, to: number) => {
    // Waits until the words stand still: they slide into place when the page opens.
    await question.hover({ position: { x: from, y: 14 } })
    const box = await question.boundingBox()
    if (!box) throw new Error('The first question is not in view.')
    await page.mouse.down()
    await page.mouse.move(box.x + to, box.y + 14, { steps: 8 })
    await page.mouse.up()
  }
  const chosen = async () => (await page.locator('[data-selection]').allTextContents()).join('')
  await drag(1, 160)
  await expect.poll(chosen).not.toBe('')
  const words = await chosen()
  // From 40 to 100 lies within the first drag, from 1 to 160, so the press lands on words that are
  // already chosen.
  await drag(40, 100)
  const isPart = async () => {
    const part = await chosen()
    // An empty choice and an unchanged one are ruled out, because both would count as included in
    // the first words.
    return part !== '' && part !== words && words.includes(part)
  }
  await expect.poll(isPart).toBe(true)
})

test('words are chosen by the same press that leaves a note', async ({ kelpwick }) => {
  await openStudy(kelpwick)
  const { page } = kelpwick
  await page.getByRole('button', { name: 'Annotate', exact: true }).click()
  const answer = page.locator('[data-source-text]').nth(1)
  await answer.focus()
  // The first letter opens the note and the rest is typed into it, so the note reads “Slow”.
  await page.keyboard.type('nSlow')
  await page.keyboard.press('Enter')
  const note = page.getByRole('button', { name: 'Descriptive note: Slow' })
  // Waits until the note has slid into place. A click that waits for that scrolls its words to the edge, where selecting
  // them scrolls on.
  await note.scrollIntoViewIfNeeded()
  await note.click()
  await page.keyboard.type(' start')
  const words = (await answer.textContent())?.slice(5, 20) ?? ''
  // The note is still open with “ start” added and no Enter pressed. This one selection has to
  // choose the words and also keep the note.
  await selectWords(page, answer, words)
  const chosen = () => page.locator('[data-selection]').allTextContents()
  await expect.poll(async () => (await chosen()).join('')).toBe(words.trim())
  await page.getByRole('button', { name: 'Descriptive note: Slow start' }).waitFor()
})
