import { join } from 'node:path'
import type { DataFileOptions } from '../../shared/export/exportStyle'
import { ensureProjectDirs } from '../store/projects'
import { writeSafely } from '../store/writeSafely'
import { exportPath, labelWithNames } from './exportNames'

/** Writes a text to the study's folder of exports, under a new name, and answers its path. */
export function writeExport(
  projectId: string,
  label: string,
  extension: string,
  text: string,
  options: DataFileOptions | null | undefined,
): string {
  const folder = join(ensureProjectDirs(projectId), 'exports')
  const path = exportPath(folder, labelWithNames(label, options?.anonymised), extension)
  writeSafely(path, text)
  return path
}
