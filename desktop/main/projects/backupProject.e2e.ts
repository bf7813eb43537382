/*
 * Backs up and restores a project through the page's own requests, with a recording of a little
 * over 2 GiB, and compares the size and the last bytes of what comes back. Another request is sent
 * while the archive is being written, to show that the application still answers.
 */
import { appendFileSync, statSync, truncateSync, writeFileSync } from 'node:fs'
import { open } from 'node:fs/promises'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import type { ProjectMeta } from '../../shared/study/projectRecords'
import { openApplication } from '../../testing/openApplication'
import { projectDir } from '../store/dataFolder'

/** More than can be read into memory in one piece. */
const SIZE = 2 ** 31 + 1000

test('a recording of more than 2 GiB comes back whole, and nothing waits for it', async () => {
  const { shell, page } = await openApplication()
  const { id } = (await page.ask('project.create', { title: 'Tides' })) as ProjectMeta
  const recording = join(projectDir(id), 'audio/long.wav')
  writeFileSync(recording, '')
  // Truncating upwards makes the file SIZE bytes long without writing them, so the seven bytes
  // appended next lie beyond the 2 GiB mark.
  truncateSync(recording, SIZE)
  appendFileSync(recording, 'the end')
  const archive = join(shell.documentsFolder, 'tides.zip')
  shell.chooseTarget = shell.chooseFile = async () => archive

  let isWritten = false
  const written = page.ask('project.backup', id).then(() => {
    isWritten = true
  })
  expect(await page.ask('project.list')).toHaveLength(1)
  // The list was answered first, so a long backup doesn't hold other requests up.
  expect(isWritten).toBe(false)
  await written

  const { projectId } = (await page.ask('project.restore')) as { projectId: string }
  const restored = join(projectDir(projectId), 'audio/long.wav')
  expect(statSync(restored).size).toBe(SIZE + 7)
  const file = await open(restored)
  const { buffer } = await file.read(Buffer.alloc(7), 0, 7, SIZE)
  await file.close()
  expect(String(buffer)).toBe('the end')
}, 300_000)
