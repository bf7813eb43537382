import { expect } from 'vitest'
import { makeStudyIn } from '../../../../tools/study/makeStudyIn'
import { type Kelpwick, test } from '../../../testing/kelpwick'

async function openPhase({ page }: Kelpwick, phase: string) {
  await page.getByRole('link', { name: 'Projects', exact: true }).click()
  await page.getByRole('link', { name: /Second starts/ }).click()
  await page.getByRole('link', { name: 'Analysis', exact: true }).click()
  await page.getByRole('button', { name: phase, exact: true }).click()
}

test('themes of two interviews become a group theme, an undo from elsewhere takes back one link alone, and its account is kept', async ({
  kelpwick,
}) => {
  await kelpwick.quit()
  makeStudyIn(kelpwick.dataFolder, {
    ...{ interviews: 2, turns: 40, extracts: 40, steps: 0, method: 'ipa' },
  })
  await kelpwick.start()
  await openPhase(kelpwick, 'Group themes')
  const { page } = kelpwick
  const themes = page.getByRole('checkbox', { name: /^Select personal theme/ })
  const undoLinking = page.getByRole('button', { name: 'Undo linking' })
  async function link(theme: number, name: string) {
    await themes.nth(theme).check()
    await page.getByRole('textbox', { name: 'New group theme name' }).fill(name)
    await page.keyboard.press('Enter')
    await page.getByText(`1 personal theme linked to “${name}”.`).waitFor()
  }
  await link(0, 'Between houses')
  await link(1, 'What hands know')
  await undoLinking.waitFor()
  await page.keyboard.press('Control+z')
  await page.getByText('Undone: Group selected case themes').waitFor()
  expect(await undoLinking.count()).toBe(0)
  await page.getByText('Group theme: Between houses').waitFor()
  expect(await page.getByText('Group theme: What hands know').count()).toBe(0)

  await page.getByRole('button', { name: 'Write and export', exact: true }).click()
  const account = 'Home is a thing one does.'
  await page.getByLabel('Group memo: Between houses').fill(account)
  await page.getByText('Saved', { exact: true }).waitFor()
  await kelpwick.restart()
  await openPhase(kelpwick, 'Write and export')
  const kept = kelpwick.page.getByLabel('Group memo: Between houses')
  await expect.poll(() => kept.inputValue()).toBe(account)
})
