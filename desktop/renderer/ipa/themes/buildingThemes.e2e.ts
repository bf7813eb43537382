import { expect } from 'vitest'
import { makeStudyIn } from '../../../../tools/study/makeStudyIn'
import { type Kelpwick, test } from '../../../testing/kelpwick'

async function openThemes({ page }: Kelpwick) {
  await page.getByRole('link', { name: 'Projects', exact: true }).click()
  await page.getByRole('link', { name: /Second starts/ }).click()
  await page.getByRole('link', { name: 'Analysis', exact: true }).click()
  await page.getByRole('button', { name: 'Personal themes', exact: true }).click()
}

const theme = ({ page }: Kelpwick) =>
  page.getByRole('listitem', { name: 'Theme: What the hands know' })

test('statements that were tried together become a theme, which can be undone, and are found again', async ({
  kelpwick,
}) => {
  await kelpwick.quit()
  makeStudyIn(kelpwick.dataFolder, {
    ...{ interviews: 1, turns: 60, extracts: 40, steps: 0, method: 'ipa' },
  })
  await kelpwick.start()
  await openThemes(kelpwick)
  const button = (name: string | RegExp) =>
    kelpwick.page.getByRole('button', { name, exact: true }).click()
  await button('Working clusters')
  await button('Start an arrangement')
  const available = kelpwick.page.getByRole('region', { name: 'Ungrouped statements' })
  await available.getByRole('checkbox').nth(0).check()
  await available.getByRole('checkbox').nth(1).check()
  await button('Cluster selected')
  await kelpwick.page.getByLabel('Name for cluster 1').fill('What the hands know')
  await button('Develop as personal theme…')
  await button('Save personal theme')
  await theme(kelpwick).getByText('2 statements').waitFor()
  // Where the keyboard goes on.
  const opens = theme(kelpwick).getByRole('button', { expanded: false })
  await expect.poll(() => opens.evaluate((one) => one === document.activeElement)).toBe(true)
  await button(/^Undo/)
  await theme(kelpwick).waitFor({ state: 'detached' })
  await button(/^Redo/)
  await theme(kelpwick).waitFor()
  await kelpwick.restart()

  await openThemes(kelpwick)
  await theme(kelpwick).getByText('2 statements').waitFor()
  await button('Working clusters')
  const cluster = kelpwick.page.getByRole('region', { name: 'What the hands know' })
  await expect.poll(() => cluster.getByText('Current theme: What the hands know').count()).toBe(2)
})
