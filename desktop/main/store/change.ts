import { AUDIT_TRAIL_FILE } from '../../shared/study/analysisFileNames'
import { addToTrail } from './auditTrail'
import { writeUnder } from './openChange'
import { putBack, readProjectFile } from './projectFiles'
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
  const found = touched.map((file) => [file, readProjectFile(projectId, file)] as const)
  touchWorkedOn(projectId)
  const isNewStep = recordStep(projectId, label, files, options)
  const auditLines: string[] = []
  try {
    const result = writeUnder({ projectId, files: touched, auditLines }, () =>
      write(projectId as ChangingStudy),
    )
    if (isNewStep) {
      finishStep(projectId)
      // What joins a step is part of what its line says.
      addToTrail(projectId, auditLines, files.includes(AUDIT_TRAIL_FILE))
    }
    return result
  } catch (error) {
    const areBack = found.map(([file, text]) => putBack(projectId, file, text))
    // The next start tries once more with what could not be put back.
    if (isNewStep && !areBack.includes(false)) finishStep(projectId)
    throw error
  }
}
