import { expect } from 'vitest'
import { makeStudyIn } from '../../../tools/study/makeStudyIn'
import { test } from '../../testing/kelpwick'

test('somebody leaves a study by the ways that the refusals show', async ({ kelpwick }) => {
  await kelpwick.quit()
  makeStudyIn(kelpwick.dataFolder, {
    ...{ interviews: 1, turns: 20, extracts: 0, steps: 0, method: 'general' },
  })
  await kelpwick.start()
  const { page } = kelpwick
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  const screen = (name: string) => page.getByRole('link', { name, exact: true }).click()

  await screen('Projects')
  await page.getByRole('link', { name: /Second starts/ }).click()
  await screen('Analysis')
  const words = page.locator('[data-find-text]').nth(1)
  await words.press('Enter')
  await page.getByText('Save as quotation', { exact: true }).click()
  await words.press('Enter')
  await page.getByText('More…', { exact: true }).click()
  await page.getByText('Link to theme', { exact: true }).click()
  await page.keyboard.type('Waiting')
  await page.getByLabel('Also save as a quotation').uncheck()
  await button('Save').click()
  await button('Add a reflection').click()
  await page.keyboard.type('She waits.')
  await button('Put away').click()

  async function leave() {
    await screen('Interviews')
    await page.getByRole('button', { name: /^Options for/ }).click()
    await page.getByText('Delete transcript', { exact: true }).click()
  }
  await leave()
  await screen('Show them in the text')
  await button('Waiting').click()
  await page.getByText('Take it off these words').click()
  await button('Waiting').waitFor({ state: 'detached' })
  await leave()
  await screen('Open saved quotations')
  await button('Remove from bank').click()
  await page.getByText('0 passages saved').waitFor()
  await leave()
  await screen('Open “She waits.”')
  const reflection = page.getByRole('textbox', { name: 'Reflection' })
  await expect.poll(() => reflection.inputValue()).toBe('She waits.')
  await reflection.fill('')
  await button('Put away').click()
  await leave()
  await screen('Open the diary')
  await page.getByRole('button', { name: /^Delete/ }).click()
  await page.getByText('deleted.').waitFor()
  await leave()
  await page.getByRole('alertdialog').getByText('Delete transcript').click()
  await page.getByRole('button', { name: /^Options for/ }).waitFor({ state: 'detached' })
})
