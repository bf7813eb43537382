import { mkdirSync, renameSync, unlinkSync, writeFileSync } from 'node:fs'
import { dirname, resolve, sep } from 'node:path'
import { projectsRoot } from './dataFolder'
import { assertUndone } from './openChange'
import { assertProject } from './projects'

/**
 * Every whole file of the researcher's is written here. Whatever happens on the way, the old or the
 * new content stands there, never a part of it.
 */
export function writeSafely(path: string, content: string | Uint8Array): void {
  assertOwnProject(path)
  mkdirSync(dirname(path), { recursive: true })
  // Always the same name: what a killed process left behind goes with the next write.
  const temporary = `${path}.tmp`
  try {
    writeFileSync(temporary, content, { flush: true })
    renameSync(temporary, path)
  } catch (error) {
    removeIfThere(temporary)
    throw error
  }
}

function assertOwnProject(path: string): void {
  const projects = resolve(projectsRoot()) + sep
  if (!resolve(path).startsWith(projects)) return
  const [projectId = '', ...names] = resolve(path).slice(projects.length).split(sep)
  assertProject(projectId)
  assertUndone(projectId, names.join('/'))
}

function removeIfThere(path: string): void {
  try {
    unlinkSync(path)
  } catch {
    // The failure that led here is the one to tell.
  }
}
