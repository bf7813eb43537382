import { AUDIT_TRAIL_FILE } from '../../shared/study/analysisFileNames'
import { addToTrail } from './auditTrail'
import { finishChange } from './history'
import { keepFiles } from './keptFiles'
import { succeeds } from './logFailure'
import { writeUnder } from './openChange'
import { touchWorkedOn } from './projects'
import { finishStep, recordStep, type StepOptions } from './recordStep'
import type { ChangingStudy } from './writeRecords'

/**
 * The one road for a change of a study. The files are kept as they stand, as a step to undo, and then
 * written. When any of it fails they are all put back: the step then stays, and undoing it changes nothing. Should the
 * application end between two files, `finishChange` puts them back at the next start.
 */
export function change<Result>(
  projectId: string,
  label: string,
  files: readonly string[],
  write: (projectId: ChangingStudy) => Result,
  options: StepOptions = {},
): Result {
  const touched = [...files, ...(options.keys ?? []).map(({ rel }) => rel)]
  touchWorkedOn(projectId)
  // Half of an earlier one would stay for good, had there been no room to put it back.
  succeeds('Half of a change stays', () => finishChange(projectId))
  const isNewStep = recordStep(projectId, label, files, options)
  const found = keepFiles(projectId, touched)
  const auditLines: string[] = []
  try {
    const result = writeUnder({ projectId, files: touched, auditLines }, () =>
      write(projectId as ChangingStudy),
    )
    // What joins a step is part of what its line says.
    const lines = isNewStep ? auditLines : []
    const isTrailUndone = files.includes(AUDIT_TRAIL_FILE)
    if (isTrailUndone) addToTrail(projectId, lines, true)
    finishStep(projectId)
    if (!isTrailUndone) addToTrail(projectId, lines)
    return result
  } catch (error) {
    const areBack = found.map(({ putBack }) => putBack())
    // Where there is no room even for that, they are put back once more.
    if (!areBack.includes(false)) succeeds('A change is still noted', () => finishStep(projectId))
    throw error
  } finally {
    for (const { letGo } of found) letGo()
  }
}
