/*
 * Takes the real app through making a project, deleting all data and the restart that follows. It
 * compares the screen with the data folder on disk, since an empty project list alone would not
 * show that the files went.
 */
import { existsSync, readdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect } from 'vitest'
import { test } from '../../testing/kelpwick'

test('after everything is deleted, Kelpwick opens as if newly installed', async ({ kelpwick }) => {
  const { page, dataFolder } = kelpwick
  await page.getByRole('link', { name: 'New project' }).click()
  await page.getByRole('radio', { name: /Framework/ }).click()
  await page.getByLabel('Study title').fill('Bladderwrack')
  await page.getByRole('button', { name: 'Create project' }).click()
  await page.getByRole('heading', { name: 'Bladderwrack' }).waitFor()
  const [project = ''] = readdirSync(join(dataFolder, 'projects'))
  // Stands in for a recording. Writing it makes no folders, so the project must already have its
  // audio folder.
  writeFileSync(join(dataFolder, 'projects', project, 'audio/ann.wav'), 'sound')

  await page.getByRole('navigation').getByRole('link', { name: 'Settings' }).click()
  await page.getByRole('link', { name: 'Data & Privacy' }).click()
  await page.getByText('1 project ·').waitFor()
  await page.getByRole('button', { name: 'Delete all local Kelpwick data…' }).click()
  await page.getByRole('button', { name: 'Continue' }).click()
  await page.getByLabel('Type DELETE to confirm').fill('DELETE')
  await page.getByRole('button', { name: 'Delete all local data' }).click()
  await page.getByText('Your local Kelpwick data has been removed.').waitFor()

  // The page is taken from kelpwick again here, because the one unpacked at the top belongs to the
  // app before its restart.
  await kelpwick.followRelaunch(async () => {
    await kelpwick.page.getByRole('link', { name: 'Projects' }).click()
    await kelpwick.page.getByRole('heading', { name: 'Projects' }).waitFor()
    expect(await kelpwick.page.getByText('Bladderwrack').count()).toBe(0)
    // The projects folder itself must exist again, as reading a missing one would throw.
    expect(readdirSync(join(dataFolder, 'projects'))).toEqual([])
    expect(existsSync(join(dataFolder, '.kw-reset-pending'))).toBe(false)
  })
})
