import { mkdirSync, renameSync, unlinkSync, writeFileSync } from 'node:fs'
import { dirname, resolve, sep } from 'node:path'
import { projectsRoot } from './dataFolder'
import { assertProject } from './projects'

/**
 * Every whole file of the researcher's is written here. Whatever happens on the way, the old or the
 * new content stands there, never a part of it. What is to happen only once the new content is safe,
 * and before the old one goes, can stop the write by throwing.
 */
export function writeSafely(
  path: string,
  content: string | Uint8Array,
  beforeReplacing?: () => void,
): void {
  assertOwnProject(path)
  mkdirSync(dirname(path), { recursive: true })
  // Always the same name: what a killed process left behind goes with the next write.
  const temporary = `${path}.tmp`
  try {
    writeFileSync(temporary, content, { flush: true })
    beforeReplacing?.()
    renameSync(temporary, path)
  } catch (error) {
    removeIfThere(temporary)
    throw error
  }
}

function assertOwnProject(path: string): void {
  const projects = resolve(projectsRoot()) + sep
  const [projectId = ''] = resolve(path).slice(projects.length).split(sep)
  if (resolve(path).startsWith(projects)) assertProject(projectId)
}

function removeIfThere(path: string): void {
  try {
    unlinkSync(path)
  } catch {
    // The failure that led here is the one to tell.
  }
}
