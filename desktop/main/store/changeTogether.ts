import { auditStrictly } from './auditTrail'
import { type RecordedExtras, recordChange } from './history'
import { putBack, readProjectFile } from './projectFiles'

/**
 * Runs a change of several files under one undo step. When any part of it fails, all the files are
 * put back as they were; the step then stays, and undoing it changes nothing.
 */
export function changeTogether<Result>(
  projectId: string,
  label: string,
  files: readonly string[],
  change: () => Result,
  extras?: RecordedExtras,
): Result {
  const restore = keepFiles(projectId, files)
  recordChange(projectId, label, files, extras)
  try {
    return auditStrictly(change)
  } catch (error) {
    restore()
    throw error
  }
}

/**
 * For a change that has its undo step and reaches another file on the way: when one can't be written,
 * all are put back as they were. One that can't be read stops the change where it has got to.
 */
export function writeTogether<Result>(
  projectId: string,
  files: readonly string[],
  change: () => Result,
): Result {
  const restore = keepFiles(projectId, files)
  try {
    return change()
  } catch (error) {
    const isFromSystem = error instanceof Error && 'code' in error
    if (isFromSystem) restore()
    throw error
  }
}

/** Answers what puts the files back as they are now. */
function keepFiles(projectId: string, files: readonly string[]): () => void {
  const found = files.map((file) => [file, readProjectFile(projectId, file)] as const)
  return () => {
    // On a full disk there may be no room to write what stands there already.
    const changed = found.filter(([file, text]) => readProjectFile(projectId, file) !== text)
    for (const [file, text] of changed) putBack(projectId, file, text)
  }
}
