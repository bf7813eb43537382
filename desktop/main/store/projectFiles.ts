import { rmSync } from 'node:fs'
import { projectFile } from './dataFolder'
import { readIfThere } from './jsonFiles'
import { mayBeMissing } from './missingFiles'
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
    mayBeMissing(path)
  } else writeSafely(path, content)
}
