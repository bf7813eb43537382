import { readdirSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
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

/** As when the disk that holds the study has gone. What is answered brings them back. */
function takeInterviewsAway({ dataFolder }: Kelpwick): () => void {
  const [project = ''] = readdirSync(join(dataFolder, 'projects'))
  const folder = join(dataFolder, 'projects', project, 'transcripts')
  renameSync(folder, `${folder}.away`)
  writeFileSync(folder, 'no folder')
  return () => {
    rmSync(folder)
    renameSync(`${folder}.away`, folder)
  }
}

test('a window that is closed on an unsaved correction can be kept, and closes once that is saved', async ({
  kelpwick,
}) => {
  await bringShortInterview(kelpwick)
  await openShortInterview(kelpwick)
  await line(kelpwick, 3).waitFor()
  const bringBack = takeInterviewsAway(kelpwick)
  await line(kelpwick, 3).fill(words)
  await kelpwick.page.getByText('Not saved', { exact: true }).waitFor()
  kelpwick.answerBox('Keep writing')
  await kelpwick.page.close({ runBeforeUnload: true })
  await expect.poll(() => kelpwick.openAnswers()).toBe('')
  bringBack()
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
