/*
 * Measures and clears what can be spared: the browser's caches, and files that broken-off work
 * left in project folders. Clearing measures before and after, so its answer rests on what is on
 * the disk and not on what was asked for. Cache bytes that remain are left to the next start by a
 * marker file.
 */
import { existsSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import type { ClearTemporaryResult, StorageSummary } from '../../shared/settings/storage'
import { runningWorkerCount } from '../jobs/runningWorkers'
import type { ShellWindow } from '../shell/DesktopShell'
import { projectsRoot, userDataDir } from '../store/dataFolder'
import { folderSize } from '../store/folderSize'
import { CACHE_CLEAR_MARKER, CACHE_DIRS, fileSize } from './dataFolderFiles'

/** By folder of a project: files that interrupted work left behind. */
const STRAY: [folder: string, name: RegExp][] = [
  ['transcripts', /\.tmp$/],
  ['exports', /^\..*\.json$/],
]

/** Also in folders that no project names any more. */
function strayFiles(): string[] {
  const root = projectsRoot()
  if (!existsSync(root)) return []
  const projects = readdirSync(root, { withFileTypes: true }).filter((entry) => entry.isDirectory())
  // Both places are looked into for each folder. In exports, .data.json is a stray and data.json
  // is not, because the pattern asks for a dot in front.
  return projects.flatMap((project) =>
    STRAY.flatMap(([inside, pattern]) => {
      const folder = join(root, project.name, inside)
      if (!existsSync(folder)) return []
      return readdirSync(folder, { withFileTypes: true })
        .filter((entry) => entry.isFile() && pattern.test(entry.name))
        .map(({ name }) => join(folder, name))
    }),
  )
}

export async function measureTemporary(): Promise<StorageSummary['temporaryDetail']> {
  let cacheBytes = 0
  for (const name of CACHE_DIRS) cacheBytes += (await folderSize(join(userDataDir(), name))).bytes
  const strays = strayFiles()
  // A file that goes after it was listed still counts as one stray, but adds 0 bytes.
  const strayFileBytes = strays.reduce((sum, path) => sum + fileSize(path), 0)
  return { cacheBytes, strayFileBytes, strayFiles: strays.length }
}

export async function clearTemporaryData(window: ShellWindow): Promise<ClearTemporaryResult> {
  const before = await measureTemporary()
  await window.clearCaches()
  // A running worker may still need its files.
  const strayFilesRemoved = runningWorkerCount() > 0 ? 0 : strayFiles().filter(removed).length
  const after = await measureTemporary()
  // Without this condition each clearing would leave a marker, even with nothing left for the next
  // start to do.
  if (after.cacheBytes > 0) {
    const request = { requested_at: new Date().toISOString() }
    writeFileSync(join(userDataDir(), CACHE_CLEAR_MARKER), JSON.stringify(request))
  }
  return {
    bytesBefore: before.cacheBytes + before.strayFileBytes,
    bytesAfter: after.cacheBytes + after.strayFileBytes,
    strayFilesRemoved,
    deferredBytes: after.cacheBytes,
  }
}

/**
 * Lets the caller count what went, and keeps one file that cannot be removed from stopping the
 * others.
 */
function removed(path: string): boolean {
  try {
    rmSync(path)
    return true
  } catch {
    return false
  }
}
