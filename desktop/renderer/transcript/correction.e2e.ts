import { expect } from 'vitest'
import { makeStudyIn } from '../../../tools/study/makeStudyIn'
import { type Kelpwick, test } from '../../testing/kelpwick'

/** Gives the application a study with one short interview, and opens it as a person does. */
async function openInterview(kelpwick: Kelpwick): Promise<void> {
  await kelpwick.page.getByRole('link', { name: 'Projects', exact: true }).click()
  await kelpwick.page.getByRole('link', { name: /Second starts/ }).click()
  await kelpwick.page.getByRole('link', { name: 'Interviews', exact: true }).click()
  await kelpwick.page.getByRole('button', { name: 'Edit transcript' }).click()
}

test('a corrected line is still there after a restart, also one closed in the middle of a word', async ({
  kelpwick,
}) => {
  await kelpwick.quit()
  makeStudyIn(kelpwick.dataFolder, { interviews: 1, turns: 12, extracts: 0, steps: 0 })
  await kelpwick.start()
  const line = (number: number) =>
    kelpwick.page.getByLabel(`Text for line ${number}`, { exact: true })
  const words = 'She left before the tea was cold.'

  await openInterview(kelpwick)
  await line(3).fill(words)
  await kelpwick.page.getByText('Saved', { exact: true }).waitFor()
  await kelpwick.restart()
  await openInterview(kelpwick)
  await expect.poll(() => line(3).inputValue()).toBe(words)

  await line(3).press('End')
  await line(3).pressSequentially(' And the wa')
  // The window is held, and what was typed is saved while the question is open.
  kelpwick.answerBox('Close without saving')
  await kelpwick.restart()
  await openInterview(kelpwick)
  await expect.poll(() => line(3).inputValue()).toBe(`${words} And the wa`)
})
