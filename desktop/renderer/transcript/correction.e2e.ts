import { expect } from 'vitest'
import { type Kelpwick, test } from '../../testing/kelpwick'
import { bringShortInterview, openShortInterview } from '../../testing/shortInterview'

const line = ({ page }: Kelpwick, number: number) =>
  page.getByLabel(`Text for line ${number}`, { exact: true })
const saved = ({ page }: Kelpwick) => page.getByText('Saved', { exact: true })
const words = 'She left before the tea was cold.'

test('a corrected line is still there after a restart, also one closed in the middle of a word', async ({
  kelpwick,
}) => {
  await bringShortInterview(kelpwick)
  await openShortInterview(kelpwick)
  await line(kelpwick, 3).fill(words)
  await saved(kelpwick).waitFor()
  await kelpwick.restart()
  await openShortInterview(kelpwick)
  await expect.poll(() => line(kelpwick, 3).inputValue()).toBe(words)

  await line(kelpwick, 3).press('End')
  await line(kelpwick, 3).pressSequentially(' And the wa')
  // The window is held, and what was typed is saved while the question is open.
  kelpwick.answerBox('Close without saving')
  await kelpwick.restart()
  await openShortInterview(kelpwick)
  await expect.poll(() => line(kelpwick, 3).inputValue()).toBe(`${words} And the wa`)
})

test('a window that is closed on an unsaved correction can be kept, and closes once that is saved', async ({
  kelpwick,
}) => {
  await bringShortInterview(kelpwick)
  await openShortInterview(kelpwick)
  await line(kelpwick, 3).fill(words)
  kelpwick.answerBox('Keep writing')
  await kelpwick.page.close({ runBeforeUnload: true })
  await line(kelpwick, 4).fill('And the wasps came.')
  await saved(kelpwick).waitFor()

  const closed = kelpwick.page.waitForEvent('close')
  await kelpwick.page.close({ runBeforeUnload: true })
  await closed
  await kelpwick.restart()
  await openShortInterview(kelpwick)
  await expect.poll(() => line(kelpwick, 3).inputValue()).toBe(words)
  await expect.poll(() => line(kelpwick, 4).inputValue()).toBe('And the wasps came.')
})
