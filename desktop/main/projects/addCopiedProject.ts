import { existsSync, renameSync } from 'node:fs'
import { join } from 'node:path'
import type { ProjectMeta } from '../../shared/study/projectRecords'
import { getDb } from '../store/database'
import { projectDir } from '../store/dataFolder'
import { ensureProjectDirs, getProjectMeta } from '../store/projects'
import { giveNewIds } from './giveNewIds'
import { insertProjectRows, type ProjectRows, rowsWithNewIds } from './projectRows'

/**
 * Makes a project of its own from copied files and rows. It is listed once it is whole; until then there is only
 * the folder that was given.
 */
export async function addCopiedProject(
  folder: string,
  copied: ProjectRows,
  signal: AbortSignal,
): Promise<ProjectMeta> {
  const { rows, ids } = rowsWithNewIds(copied, (path) => fileName(folder, path))
  await giveNewIds(folder, ids)
  signal.throwIfAborted()
  const target = projectDir(ids.projectId)
  try {
    getDb().transaction(() => {
      insertProjectRows(rows)
      renameSync(folder, target)
      ensureProjectDirs(ids.projectId)
    })()
  } catch (error) {
    if (existsSync(target)) renameSync(target, folder)
    throw error
  }
  return getProjectMeta(ids.projectId)
}

/** Paths written on Windows have another separator. */
function fileName(folder: string, path: string): string {
  const slashed = path.replaceAll('\\', '/')
  return !existsSync(join(folder, path)) && existsSync(join(folder, slashed)) ? slashed : path
}
