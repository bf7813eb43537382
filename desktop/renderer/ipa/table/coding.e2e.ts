import { expect } from 'vitest'
import { makeStudyIn } from '../../../../tools/study/makeStudyIn'
import { type Kelpwick, test } from '../../../testing/kelpwick'

async function openAnalysis({ page }: Kelpwick) {
  await page.getByRole('link', { name: 'Projects', exact: true }).click()
  await page.getByRole('link', { name: /Second starts/ }).click()
  await page.getByRole('link', { name: 'Analysis', exact: true }).click()
  await page.getByRole('table', { name: 'Analysis table' }).waitFor()
}

test('what is coded and noted on words is shown, lit, changed and taken off in the table', async ({
  kelpwick,
}) => {
  await kelpwick.quit()
  makeStudyIn(kelpwick.dataFolder, {
    ...{ interviews: 1, turns: 20, extracts: 0, steps: 0, method: 'general' },
  })
  await kelpwick.start()
  await openAnalysis(kelpwick)
  const annotate = async (action: string, text: string) => {
    const { page } = kelpwick
    await page.locator('[data-find-text]').nth(1).press('Enter')
    await page.getByText(action, { exact: true }).click()
    await page.keyboard.type(text)
    await page.getByRole('button', { name: 'Save', exact: true }).click()
    await page.getByRole('dialog').waitFor({ state: 'detached' })
  }
  const code = (name: string) => kelpwick.page.getByRole('button', { name, exact: true })
  const note = () => kelpwick.page.getByLabel('Descriptive note for turn 2', { exact: true })
  const litWords = () =>
    kelpwick.page.evaluate(() => [...(CSS.highlights.get('coded') ?? [])].length)

  await annotate('Add code', 'Waiting')
  await annotate('Add code', 'Home')
  await annotate('Add note', 'Says it twice.')
  await code('Waiting').click()
  expect(await litWords()).toBe(1)
  await kelpwick.page.getByText('Take it off these words').click()
  await code('Waiting').waitFor({ state: 'detached' })
  expect(await litWords()).toBe(0)
  await note().fill('Says it three times.')
  kelpwick.answerBox('Close without saving')
  await kelpwick.restart()

  await openAnalysis(kelpwick)
  expect(await note().inputValue()).toBe('Says it three times.')
  expect(await code('Home').count()).toBe(1)
  expect(await code('Waiting').count()).toBe(0)
})
