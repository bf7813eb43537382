import { existsSync } from 'node:fs'
import { basename, dirname, relative, sep } from 'node:path'
import { projectsRoot } from './dataFolder'
import { isProject } from './projects'

/** Interviews, and files of the analysis, that were read or written since the application began. */
const found = new Set<string>()

const IS_WORK = /^(?:analysis|transcripts)$/

export function rememberFound(path: string): void {
  if (path.endsWith('.json') && IS_WORK.test(basename(dirname(path)))) found.add(path)
}

/** For one that may go: the application removes it itself, or has asked for it to be moved. */
export const mayBeMissing = (path: string): boolean => found.delete(path)

/**
 * A missing file is empty, unless it was there before: a program that synchronises the folder can take it away for a
 * moment, and whoever took it for empty would write over all that is in it.
 */
export function assertNotTakenAway(path: string): void {
  if (!found.has(path) || existsSync(path)) return
  const [projectId = ''] = relative(projectsRoot(), path).split(sep)
  if (!isProject(projectId)) return
  throw new Error(
    `“${basename(path)}” is no longer in the study’s folder. If a program synchronises that folder, wait until it is done. Then try again.`,
  )
}
