import { renameSync } from 'node:fs'
import { projectFile } from './dataFolder'
import { linkFile } from './linkFile'
import { succeeds } from './logFailure'
import { type ProjectTexts, readProjectFile, writeProjectFile } from './projectFiles'
import { removeIfThere } from './writeSafely'

/** A project's file as it stands before it is changed. */
interface KeptFile {
  /** Answers whether the file is as it was. */
  putBack: () => boolean
  /** Has to be called in the end, whatever became of the change. */
  letGo: () => void
}

/** The files as they stand. One that is named twice is kept once. */
export const keepFiles = (projectId: string, files: readonly string[]): KeptFile[] =>
  [...new Set(files)].map((file) => keepFile(projectId, file))

/**
 * A second name brings a file back without any room on the disk, which may be full by then. Where the disk knows
 * none, the text is kept, and written anew.
 */
function keepFile(projectId: string, file: string): KeptFile {
  const path = projectFile(projectId, file)
  if (!path) return { putBack: () => true, letGo: () => {} }
  // What a killed process leaves under this ending goes at the next start.
  const second = `${path}.kept.tmp`
  removeIfThere(second)
  const isLinked = linkFile(path, second)
  const text = isLinked ? null : readProjectFile(projectId, file)
  const putBack = () => {
    if (isLinked) renameSync(second, path)
    // There may be no room to write what stands there already.
    else if (readProjectFile(projectId, file) !== text) writeProjectFile(projectId, file, text)
  }
  return {
    putBack: () => succeeds('Could not put a file back', putBack),
    letGo: () => removeIfThere(second),
  }
}

/**
 * Writes all the files in their order and takes the last step or, when any of it fails, puts back what was found, the
 * last one first. That ends at a file which can't be put back, because those before it may hold its text.
 */
export function replaceProjectFiles(
  projectId: string,
  texts: ProjectTexts,
  lastStep: () => void = () => {},
): void {
  const all = [...texts]
  const found = keepFiles(
    projectId,
    all.map(([file]) => file),
  )
  try {
    for (const [file, text] of all) writeProjectFile(projectId, file, text)
    lastStep()
  } catch (error) {
    found.toReversed().every(({ putBack }) => putBack())
    throw error
  } finally {
    for (const { letGo } of found) letGo()
  }
}
