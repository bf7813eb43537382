import { auditStrictly } from '../store/auditTrail'
import { type RecordedExtras, recordChange } from '../store/history'
import { putBack, readProjectFile } from '../store/projectFiles'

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
  const found = files.map((file) => [file, readProjectFile(projectId, file)] as const)
  recordChange(projectId, label, files, extras)
  try {
    return auditStrictly(change)
  } catch (error) {
    for (const [file, text] of found) putBack(projectId, file, text)
    throw error
  }
}
