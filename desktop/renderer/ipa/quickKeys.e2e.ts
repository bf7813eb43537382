import { expect } from 'vitest'
import { makeStudyIn } from '../../../tools/study/makeStudyIn'
import { answerLate } from '../../testing/answerLate'
import { test } from '../../testing/kelpwick'

test('statements and notes written by quick keys stand on the turns that they were written on, however late they are saved', async ({
  kelpwick,
}) => {
  await kelpwick.quit()
  makeStudyIn(kelpwick.dataFolder, {
    ...{ interviews: 1, turns: 400, extracts: 0, steps: 0, method: 'ipa' },
  })
  await kelpwick.start()
  const { page } = kelpwick
  await page.getByRole('link', { name: 'Projects', exact: true }).click()
  await page.getByRole('link', { name: /Second starts/ }).click()
  await page.getByRole('link', { name: 'Analysis', exact: true }).click()
  const words = page.locator('[data-find-text]')
  const write = async (first: number, save: string) => {
    await words.nth(first).focus()
    for (const note of ['one', 'two', 'six', 'ten']) {
      await page.keyboard.type('sWaits', { delay: 60 })
      await page.keyboard.press(save, { delay: 60 })
      await page.keyboard.type(`n${note}`, { delay: 60 })
      for (const key of [save, 'ArrowDown']) await page.keyboard.press(key, { delay: 60 })
    }
  }
  await words.nth(9).waitFor()
  await answerLate(kelpwick, async () => {
    await write(0, 'Enter')
    await page.getByRole('switch', { name: 'Table view' }).click()
    await page.getByRole('table').waitFor()
    await write(4, 'Control+Enter')
  })

  const written = () =>
    page
      .getByRole('textbox', { name: /^Descriptive note for turn [1-9]$/ })
      .evaluateAll((notes) =>
        notes.map((note) => `${note.ariaLabel?.at(-1)} ${(note as HTMLTextAreaElement).value}`),
      )
  await expect
    .poll(written, { timeout: 15_000 })
    .toEqual(['1 one', '2 two', '3 six', '4 ten', '5 one', '6 two', '7 six', '8 ten'])
})
