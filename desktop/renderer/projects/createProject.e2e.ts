/*
 * Makes a project through the page's own links and fields, restarts the app and opens the project
 * from the list, so it passes only if the title outlived the restart.
 */
import { test } from '../../testing/kelpwick'

test('a project made by clicking is still there after a restart', async ({ kelpwick }) => {
  await kelpwick.page.getByRole('link', { name: 'New project' }).click()
  await kelpwick.page.getByRole('radio', { name: /Reflexive thematic analysis/ }).click()
  await kelpwick.page.getByLabel('Study title').fill('Returning to work')
  await kelpwick.page.getByRole('button', { name: 'Create project' }).click()
  await kelpwick.page.getByRole('heading', { name: 'Returning to work' }).waitFor()

  // The wait for the heading comes first, so that the app isn't stopped while the project is still
  // being created.
  await kelpwick.restart()
  await kelpwick.page.getByRole('link', { name: 'Projects', exact: true }).click()
  await kelpwick.page.getByRole('link', { name: /Returning to work/ }).click()
  await kelpwick.page.getByRole('heading', { name: 'Returning to work' }).waitFor()
})
