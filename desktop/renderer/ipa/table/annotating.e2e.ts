import { expect } from 'vitest'
import { makeStudyIn } from '../../../../tools/study/makeStudyIn'
import { type Kelpwick, test } from '../../../testing/kelpwick'

async function openAnalysis({ page }: Kelpwick) {
  await page.getByRole('link', { name: 'Projects', exact: true }).click()
  await page.getByRole('link', { name: /Second starts/ }).click()
  await page.getByRole('link', { name: 'Analysis', exact: true }).click()
  await page.getByText('Opening').waitFor({ state: 'detached' })
}

const note = ({ page }: Kelpwick) => page.getByLabel('Conceptual note for turn 40', { exact: true })
const statement = ({ page }: Kelpwick) =>
  page.getByLabel('Experiential statement for turn 40', { exact: true })

test('an interview that is closed in the middle of a word opens again at the same place, with every word', async ({
  kelpwick,
}) => {
  await kelpwick.quit()
  makeStudyIn(kelpwick.dataFolder, {
    ...{ interviews: 1, turns: 80, extracts: 0, steps: 0, method: 'ipa' },
  })
  await kelpwick.start()
  await openAnalysis(kelpwick)
  await kelpwick.page.getByRole('switch', { name: 'Table view' }).click()
  const adds = (what: string) =>
    kelpwick.page.getByRole('button', { name: `Add ${what} for turn 40`, exact: true })
  // What folds away on the way there takes the turns along.
  await adds('conceptual note').scrollIntoViewIfNeeded()
  await kelpwick.page
    .getByRole('button', { name: 'Controls', exact: true, expanded: false })
    .waitFor()
  await adds('conceptual note').click()
  await note(kelpwick).pressSequentially('Time stands still')
  await adds('an experiential statement').click()
  await kelpwick.page.keyboard.type('Waiting to be as')
  kelpwick.answerBox('Close without saving')
  await kelpwick.restart()

  await openAnalysis(kelpwick)
  await expect.poll(() => note(kelpwick).inputValue()).toBe('Time stands still')
  await expect.poll(() => statement(kelpwick).inputValue()).toBe('Waiting to be as')
  const box = await statement(kelpwick).boundingBox()
  expect(box?.y).toBeGreaterThan(0)
  expect(box?.y).toBeLessThan(800)
})
