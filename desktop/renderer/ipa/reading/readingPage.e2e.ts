import { expect } from 'vitest'
import { makeStudyIn } from '../../../../tools/study/makeStudyIn'
import { type Kelpwick, test } from '../../../testing/kelpwick'

async function openAnalysis({ page }: Kelpwick) {
  await page.getByRole('link', { name: 'Projects', exact: true }).click()
  await page.getByRole('link', { name: /Second starts/ }).click()
  await page.getByRole('link', { name: 'Analysis', exact: true }).click()
  await page.getByText('Opening').waitFor({ state: 'detached' })
}

test('what is written on words stands beside them after a restart, and can be undone', async ({
  kelpwick,
}) => {
  await kelpwick.quit()
  makeStudyIn(kelpwick.dataFolder, {
    ...{ interviews: 1, turns: 40, extracts: 0, steps: 0, method: 'ipa' },
  })
  await kelpwick.start()
  await openAnalysis(kelpwick)
  const item = (name: string) => kelpwick.page.getByRole('button', { name, exact: true })
  const { keyboard } = kelpwick.page
  await item('Annotate').click()
  await kelpwick.page.locator('[data-source-text]').nth(3).focus()
  await keyboard.press('Shift+Alt+ArrowRight')
  await keyboard.press('l')
  await keyboard.type('Begins small')
  await keyboard.press('Enter')
  await item('Linguistic note: Begins small').click()
  await keyboard.type(', and late')
  kelpwick.answerBox('Close without saving')
  await kelpwick.restart()

  await openAnalysis(kelpwick)
  await item('Linguistic note: Begins small, and late').waitFor()
  await expect.poll(() => kelpwick.page.locator('[data-note-mark]').count()).toBe(1)
  await kelpwick.page.getByRole('button', { name: 'Undo: Edit note' }).click()
  await item('Linguistic note: Begins small').waitFor()
  await kelpwick.page.getByRole('button', { name: 'Undo: Add linguistic note' }).click()
  await item('Linguistic note: Begins small').waitFor({ state: 'detached' })
})
