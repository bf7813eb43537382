/*
 * Writes files of telling sizes into a project, a leftover folder and a cache folder, so that the
 * digits of a sum show which files were counted. Then it clears twice, with and without a running
 * worker, and compares what went and what is put off.
 */
import { mkdirSync, symlinkSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { expect, test } from 'vitest'
import type { ClearTemporaryResult, StorageSummary } from '../../shared/settings/storage'
import { openApplication } from '../../testing/openApplication'
import { running } from '../jobs/runningWorkers'
import { projectsRoot, userDataDir } from '../store/dataFolder'
import { CACHE_CLEAR_MARKER, fileSize } from './dataFolderFiles'

function write(path: string, bytes: number): void {
  mkdirSync(dirname(path), { recursive: true })
  writeFileSync(path, 'x'.repeat(bytes))
}

test('the summary counts what is managed, and clearing takes only what is left over', async () => {
  const { page } = await openApplication()
  const summary = () => page.ask('data.storage') as Promise<StorageSummary>
  const clear = () => page.ask('data.clearTemporary') as Promise<ClearTemporaryResult>
  const { id } = (await page.ask('project.create', { title: 'Tides' })) as { id: string }
  const empty = await summary()
  expect(empty).toMatchObject({ projectCount: 1, leftoverFolders: 0, temporaryBytes: 0 })

  const [own, left] = [join(projectsRoot(), id), join(projectsRoot(), 'left')]
  write(join(own, 'transcripts/ann.json'), 100)
  write(join(own, 'transcripts/ann.json.tmp'), 10)
  // Strays are not looked for in this folder, so these 1000 bytes are managed but not temporary.
  write(join(own, 'analysis/annotations.json.tmp'), 1000)
  write(join(own, 'exports/.data.json'), 1)
  write(join(own, 'exports/data.json'), 10_000)
  write(join(left, 'exports/.data.json'), 1)
  write(join(userDataDir(), 'Code Cache/js/1'), 100_000)
  // If this link were followed, the exports would count twice and add 10,001 bytes.
  symlinkSync(join(own, 'exports'), join(own, 'audio/link'))
  expect(await summary()).toMatchObject({
    managedBytes: expect.any(Number),
    leftoverFolders: 1,
    temporaryBytes: 100_012,
    temporaryDetail: { cacheBytes: 100_000, strayFileBytes: 12, strayFiles: 3 },
  })
  // The six files under the projects folder: 100 + 10 + 1000 + 1 + 10,000 + 1. The cache is no
  // part of it.
  expect((await summary()).managedBytes - empty.managedBytes).toBe(11_112)

  running.set('once-1', { process: { kill() {} } as never })
  // While a worker runs the 12 stray bytes stay, and so do the 100,000 of the cache folder.
  expect(await clear()).toMatchObject({ strayFilesRemoved: 0, bytesAfter: 100_012 })
  running.clear()
  expect(await clear()).toEqual({
    ...{ bytesBefore: 100_012, bytesAfter: 100_000 },
    ...{ strayFilesRemoved: 3, deferredBytes: 100_000 },
  })
  // The cache bytes that are still there are left to the next start by this marker.
  expect(fileSize(join(userDataDir(), CACHE_CLEAR_MARKER))).toBeGreaterThan(0)
})
