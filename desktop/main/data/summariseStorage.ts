/*
 * Adds up what the application keeps on disk. Managed bytes are the database files and the folders
 * under the projects root, whether or not a project still names them. Caches are measured apart,
 * as temporary. Stray files lie inside the project folders, so they count in both figures, and the
 * two must not be added together.
 */
import { existsSync } from 'node:fs'
import { readdir } from 'node:fs/promises'
import { join } from 'node:path'
import type { StorageSummary } from '../../shared/settings/storage'
import { runningWorkerCount } from '../jobs/runningWorkers'
import { databasePath, projectsRoot, userDataDir } from '../store/dataFolder'
import { folderSize } from '../store/folderSize'
import { listProjectIds } from '../store/projects'
import { getAllSettings } from '../store/settings'
import { databaseFiles, fileSize } from './dataFolderFiles'
import { measureTemporary } from './temporaryData'

export async function summariseStorage(): Promise<StorageSummary> {
  const projects = new Set(listProjectIds())
  const root = projectsRoot()
  const entries = existsSync(root) ? await readdir(root, { withFileTypes: true }) : []
  // For a symbolic link isDirectory is false, as for a loose file, so neither is measured or
  // counted as left over.
  const folders = entries.filter((entry) => entry.isDirectory()).map(({ name }) => name)
  let managedBytes = databaseFiles().reduce((sum, file) => sum + fileSize(file), 0)
  for (const name of folders) managedBytes += (await folderSize(join(root, name))).bytes
  const temporary = await measureTemporary()
  return {
    dataFolder: userDataDir(),
    projectsFolder: root,
    databaseFile: databasePath(),
    projectCount: projects.size,
    managedBytes,
    leftoverFolders: folders.filter((name) => !projects.has(name)).length,
    temporaryBytes: temporary.cacheBytes + temporary.strayFileBytes,
    temporaryDetail: temporary,
    activeJobs: runningWorkerCount(),
    modelPath: getAllSettings().whisper_model_dir || null,
  }
}
