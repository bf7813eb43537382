import { existsSync, readdirSync } from 'node:fs'
import { basename, join, relative, sep } from 'node:path'
import { projectDir, projectsRoot } from './dataFolder'
import { isProject } from './projects'

/** Interviews, and files of the analysis, that were there at some time since the application began. */
export const found = new Set<string>()

/** Notes can be deleted in the folder itself. */
const IS_WORK = /[/\\](?:analysis|transcripts)[/\\](?:[^/\\]+\.json|audit-trail\.md)$/

export function rememberFound(path: string): void {
  if (IS_WORK.test(path)) found.add(path)
}

/** Once, at start-up: a study can be opened while one of its files is away. */
export function rememberAnalysis(projectId: string): void {
  const folder = join(projectDir(projectId), 'analysis')
  const names = existsSync(folder) ? readdirSync(folder) : []
  for (const name of names) rememberFound(join(folder, name))
}

/** For one that may go: the application removes it itself, or has asked for it to be moved. */
export const mayBeMissing = (path: string): boolean => found.delete(path)

/**
 * For a file that was found missing, which is empty unless it was there before: a program that synchronises the folder
 * can take it away for a moment, and whoever took it for empty would write over all that is in it.
 */
export function assertNotTakenAway(path: string): void {
  // It may be back by now, but whoever asks has seen nothing of it.
  if (!found.has(path)) return
  const [projectId = '', folder] = relative(projectsRoot(), path).split(sep)
  if (!isProject(projectId)) return
  // Named by its id, an interview would tell nobody anything.
  const file = folder === 'transcripts' ? 'An interview’s file' : `“${basename(path)}”`
  throw new Error(
    `${file} is no longer in the study’s folder. If a program synchronises that folder, wait until it is done, then try again. If you deleted the file yourself, start Kelpwick again.`,
  )
}
