import { mkdtempSync, readdirSync, rmSync, statSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished } from 'vitest'
import { test } from '../../testing/kelpwick'

test('a study is carried away in one file, deleted, and brought back', async ({ kelpwick }) => {
  const { page, dataFolder } = kelpwick
  const elsewhere = mkdtempSync(join(tmpdir(), 'kelpwick-backup-'))
  onTestFinished(() => rmSync(elsewhere, { recursive: true, force: true }))
  const archive = join(elsewhere, 'carried away.zip')
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  await page.getByRole('link', { name: 'New project' }).click()
  await page.getByRole('radio', { name: /Reflexive/ }).click()
  await page.getByLabel('Study title').fill('Returning to work')
  await button('Create project').click()

  kelpwick.answerBox(archive)
  await button('Project actions').click()
  await button('Save backup').click()
  await page.getByText('carried away.zip').waitFor()
  const forOthers = statSync(archive).mode & 0o077
  expect(forOthers).toBe(0)

  await button('Project options').click()
  await button('Delete project…').click()
  await button('Delete project').click()
  await page.getByRole('heading', { name: 'Projects' }).waitFor()
  expect(readdirSync(join(dataFolder, 'projects'))).toEqual([])

  kelpwick.answerBox(archive)
  await button('Project library options').click()
  await button('Restore from backup').click()
  await page.getByRole('heading', { name: 'Returning to work (restored)' }).waitFor()
})
