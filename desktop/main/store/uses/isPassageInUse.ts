import { analysisFile, analysisFileNames } from '../analysisFiles'
import { readProjectFile } from '../projectFiles'

/**
 * Whether the analysis quotes a passage, or says something about it. Then it has to keep its record, even when nothing
 * is written there any more: findings without it could not be exported.
 */
export function isPassageInUse(projectId: string, passageId: string): boolean {
  const id = JSON.stringify(passageId)
  return analysisFileNames.some(
    (file) =>
      analysisFile(file).records.length > 0 && readProjectFile(projectId, file)?.includes(id),
  )
}
