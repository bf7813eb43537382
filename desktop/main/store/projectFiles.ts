import { rmSync } from 'node:fs'
import { projectFile } from './dataFolder'
import { readIfThere } from './jsonFiles'
import { logFailure } from './logFailure'
import { assertProject } from './projects'
import { type Content, writeSafely } from './writeSafely'

/** Files by their name from the project folder; null stands for no file. */
export type ProjectTexts = Iterable<readonly [file: string, text: string | null]>

/** A name that leads out of the project folder is neither read nor written. */
export function readProjectFile(projectId: string, file: string): string | null {
  const path = projectFile(projectId, file)
  return path ? readIfThere(path) : null
}

export function writeProjectFile(projectId: string, file: string, content: Content | null): void {
  const path = projectFile(projectId, file)
  if (!path) return
  if (content === null) {
    assertProject(projectId)
    rmSync(path, { force: true })
  } else writeSafely(path, content)
}

/**
 * Writes all the files in their order or, when one fails, puts back what was found, the last one first.
 * That ends at a file which can't be put back, because those before it may hold its text.
 */
export function replaceProjectFiles(projectId: string, texts: ProjectTexts): void {
  const found: [file: string, text: string | null][] = []
  try {
    for (const [file, text] of texts) {
      const current = readProjectFile(projectId, file)
      writeProjectFile(projectId, file, text)
      found.unshift([file, current])
    }
  } catch (error) {
    for (const [file, text] of found) if (!putBack(projectId, file, text)) break
    throw error
  }
}

/** For a file that a failed change may have touched. Answers whether it is as it was. */
export function putBack(projectId: string, file: string, text: string | null): boolean {
  try {
    // On a full disk there may be no room to write what stands there already.
    if (readProjectFile(projectId, file) !== text) writeProjectFile(projectId, file, text)
    return true
  } catch (error) {
    logFailure('Could not put a file back', error)
    return false
  }
}
