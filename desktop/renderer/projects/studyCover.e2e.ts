/*
 * Creates a study through the page's API, gives it a cover, a label and a date by hand, and reads
 * them back from its row after a restart.
 */
import { expect } from 'vitest'
import { test } from '../../testing/kelpwick'

test('a cover, its label and a date are still there after a restart', async ({ kelpwick }) => {
  await kelpwick.page.evaluate(() => window.kelpwick.project.create({ title: 'Tea' }))
  await kelpwick.page.getByRole('link', { name: 'Projects', exact: true }).click()
  await kelpwick.page.getByRole('button', { name: 'Options for Tea' }).click()
  await kelpwick.page.getByRole('button', { name: 'Change cover…' }).click()
  await kelpwick.page.getByRole('button', { name: 'Plum' }).click()
  await kelpwick.page.getByRole('button', { name: 'Waves' }).click()
  await kelpwick.page.getByLabel('Label', { exact: true }).fill('Leaves')
  // A press outside the panel is what saves the label: useCoverChoice stores it when the field is
  // left or the panel goes. Cloth and print were each saved by their own click.
  await kelpwick.page.getByRole('heading', { name: 'Projects' }).click()
  await kelpwick.page.getByRole('button', { name: 'Options for Tea' }).click()
  await kelpwick.page.getByRole('button', { name: 'Set a date…' }).click()
  await kelpwick.page.getByLabel('What is due').fill('Submission')
  // A day in the past, so that the row reads “Submission was …” whenever the test is run.
  await kelpwick.page.getByLabel('Date', { exact: true }).fill('2020-03-04')
  await kelpwick.page.getByRole('button', { name: 'Save date' }).click()
  await kelpwick.page.getByRole('link', { name: /Submission was/ }).waitFor()

  await kelpwick.restart()
  await kelpwick.page.getByRole('link', { name: 'Projects', exact: true }).click()
  const row = kelpwick.page.getByRole('link', { name: /Submission was/ })
  // The selector asks for the ribbon as well: a cover without one wouldn't be found.
  const cover = row.locator('[data-kw-cover][data-cover-ribbon]')
  expect(await cover.getAttribute('data-cover-id')).toBe('plum/waves')
  expect(await cover.locator('text').textContent()).toBe('Leaves')
})
