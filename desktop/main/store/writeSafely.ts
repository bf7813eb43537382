import {
  closeSync,
  fsyncSync,
  mkdirSync,
  openSync,
  renameSync,
  unlinkSync,
  writeFileSync,
} from 'node:fs'
import { dirname, resolve, sep } from 'node:path'
import { projectsRoot } from './dataFolder'
import { rememberFound } from './missingFiles'
import { assertUndone } from './openChange'
import { assertProject } from './projects'

/** Pieces are written one by one, so that a large file needs little memory. */
export type Content = string | Uint8Array | Generator<Uint8Array>

/**
 * Every whole file of the researcher's is written here. Whatever happens on the way, the old or the
 * new content stands there, never a part of it.
 */
export function writeSafely(path: string, content: Content): void {
  assertOwnProject(path)
  mkdirSync(dirname(path), { recursive: true })
  // Always the same name: what a killed process left behind goes with the next write.
  const temporary = `${path}.tmp`
  try {
    if (typeof content === 'string' || content instanceof Uint8Array) {
      writeFileSync(temporary, content, { flush: true })
    } else writePieces(temporary, content)
    renameSync(temporary, path)
    rememberFound(path)
  } catch (error) {
    removeIfThere(temporary)
    throw error
  }
}

function writePieces(path: string, pieces: Iterable<Uint8Array>): void {
  const file = openSync(path, 'w')
  try {
    for (const piece of pieces) writeFileSync(file, piece)
    fsyncSync(file)
  } finally {
    closeSync(file)
  }
}

function assertOwnProject(path: string): void {
  const projects = resolve(projectsRoot()) + sep
  if (!resolve(path).startsWith(projects)) return
  const [projectId = '', ...names] = resolve(path).slice(projects.length).split(sep)
  assertProject(projectId)
  assertUndone(projectId, names.join('/'))
}

/** For what is only of use while something is written: its failure is none to tell. */
export function removeIfThere(path: string): void {
  try {
    unlinkSync(path)
  } catch {
    // The next write or start removes it.
  }
}
