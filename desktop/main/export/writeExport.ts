import { join } from 'node:path'
import { ensureProjectDirs } from '../store/projects'
import { writeSafely } from '../store/writeSafely'
import { exportPath } from './exportNames'

/** Writes a text to the study's folder of exports, under a new name, and answers its path. */
export function writeExport(
  projectId: string,
  label: string,
  extension: string,
  text: string,
): string {
  const path = exportPath(join(ensureProjectDirs(projectId), 'exports'), label, extension)
  writeSafely(path, text)
  return path
}
