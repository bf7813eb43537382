/*
 * Deletes the projects first, then the database, then the browser's data, and leaves the rest to
 * the next start. The database is closed before any file goes. When project or database files stay
 * behind, it is opened again before the error is thrown, so that the application can go on and the
 * user can try again.
 */
import { lstatSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { basename, join } from 'node:path'
import type { DeleteAllResult } from '../../shared/settings/storage'
import { runningWorkerCount } from '../jobs/runningWorkers'
import { isCopying } from '../projects/copyInProgress'
import { isScratchFolder } from '../projects/scratchFolders'
import type { RequestContext } from '../requests/handlers'
import type { ShellWindow } from '../shell/DesktopShell'
import { closeDatabase, openDatabase } from '../store/database'
import { isUuid, projectsRoot, userDataDir } from '../store/dataFolder'
import { folderSize } from '../store/folderSize'
import { unlessMissing } from '../store/jsonFiles'
import { listProjectIds } from '../store/projects'
import { removeFolder } from '../store/removeFolder'
import { databaseFiles, fileSize, RESET_MARKER } from './dataFolderFiles'
import { scheduleRelaunch } from './relaunch'

/** Deletes every project and the database, then starts the application again, which empties the rest. */
export async function deleteAllLocalData({
  window,
  desktop,
}: RequestContext): Promise<DeleteAllResult> {
  // Nothing has been touched yet, so a refusal here leaves nothing to undo.
  refuseWhileInUse()
  const projectsRemoved = listProjectIds().length
  const files = databaseFiles()
  // From here on every other request is refused, as none does anything without the database.
  closeDatabase()
  const { bytes } = await folderSize(projectsRoot())
  // Sizes are taken before anything is removed. A missing companion counts as 0, so projects of
  // 1000 bytes with database files of 4096, 0 and 0 give 5096.
  const bytesFreed = files.reduce((sum, file) => sum + fileSize(file), bytes)
  // The error is dropped because the check below decides by what is still there, not by whether a
  // call failed.
  await removeProjects().catch(() => {})
  if (isThere(projectsRoot())) {
    openDatabase()
    throw new Error(
      'Some project files could not be removed (in projects). Nothing else was changed. Try again, or remove that folder yourself in Finder and then delete the rest from here.',
    )
  }
  removeDatabase(files)
  await clearWebData(window)
  const request = { requested_at: new Date().toISOString(), pid: process.pid }
  // Written only after the steps that can stop the deletion, so that a start after a failed
  // attempt does not empty the folder.
  writeFileSync(join(userDataDir(), RESET_MARKER), JSON.stringify(request))
  scheduleRelaunch(desktop)
  return { ok: true, relaunching: true, projectsRemoved, bytesFreed }
}

function refuseWhileInUse(): void {
  if (runningWorkerCount() > 0) {
    throw new Error(
      'A transcription or export is still running. Cancel it from the processing bar first, then try again.',
    )
  }
  if (isCopying()) {
    throw new Error('A project is being copied. Wait until that is done, then try again.')
  }
}

/** A link, to one project or to all, would go alone and leave the recordings on the other disk. */
async function removeProjects(): Promise<void> {
  const root = projectsRoot()
  // Without a projects folder this throws; the caller drops the error, finds nothing there and
  // goes on.
  const own = readdirSync(root).filter((name) => isUuid(name) || isScratchFolder(name))
  for (const name of own) await removeFolder(join(root, name))
  // Where a link leads, others may keep files too.
  if (!lstatSync(root).isSymbolicLink()) await removeFolder(root)
  else if (own.every((name) => !isThere(join(root, name)))) rmSync(root, { force: true })
}

/**
 * Examines a link itself, so that one that leads nowhere still counts as there.
 */
const isThere = (path: string) => unlessMissing(() => lstatSync(path)) !== null

function removeDatabase(files: readonly string[]): void {
  // Every file is tried, even after one has failed, and is judged by whether it is still there.
  const stuck = files.filter((file) => {
    try {
      rmSync(file, { force: true })
    } catch {}
    return isThere(file)
  })
  // Of several that stay, the message names the last: with the database and its -shm file, the
  // -shm file.
  const left = stuck.at(-1)
  if (!left) return
  openDatabase()
  throw new Error(
    `The project files were removed, but the database could not be deleted (${basename(left)}). Try again.`,
  )
}

/** What stays now, the next start removes. */
async function clearWebData(window: ShellWindow): Promise<void> {
  try {
    await window.clearStorage()
    await window.clearCaches()
  } catch {}
}
