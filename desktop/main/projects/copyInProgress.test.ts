/*
 * Starts a backup that takes a while, and checks that deleting all data is refused and that
 * quitting asks first. Once quitting is confirmed, the backup must fail and leave the documents
 * folder as it was.
 */
import { readdirSync, truncateSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import type { ProjectMeta } from '../../shared/study/projectRecords'
import { openApplication } from '../../testing/openApplication'
import { projectDir } from '../store/dataFolder'
import { isCopying } from './copyInProgress'

test('nobody ends a backup without knowing, and one that ends early leaves nothing', async () => {
  const { shell, page } = await openApplication()
  const { id } = (await page.ask('project.create', { title: 'Tides' })) as ProjectMeta
  const recording = join(projectDir(id), 'audio/long.wav')
  writeFileSync(recording, '')
  // A recording of 1 GiB keeps the backup busy long enough for the steps below.
  truncateSync(recording, 2 ** 30)
  const before = readdirSync(shell.documentsFolder)
  shell.chooseTarget = async () => join(shell.documentsFolder, 'tides.zip')

  const stopped = expect(page.ask('project.backup', id)).rejects.toThrow()
  await expect.poll(() => isCopying(id)).toBe(true)
  await expect(page.ask('data.deleteAll')).rejects.toThrow('A project is being copied.')
  // No button is prepared for this first question, so the application stays open and the copy goes
  // on.
  await shell.quit()
  expect(shell.ended).toBe(false)
  shell.buttons.push('Quit anyway')
  await shell.quit()
  expect(shell.boxes.map(({ message }) => message)).toEqual([
    'Files are still being copied',
    'Files are still being copied',
  ])
  // The folder is compared only after the backup has rejected, when its tidying up is over.
  await stopped
  expect(readdirSync(shell.documentsFolder)).toEqual(before)
})
