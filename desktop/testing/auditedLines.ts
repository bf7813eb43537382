import { auditTrailPath } from '../main/store/analysisFolder'
import { readIfThere } from '../main/store/jsonFiles'

/** What a study's audit trail says, the latest last and without the times. */
export const auditedLines = (projectId: string): string[] =>
  readIfThere(auditTrailPath(projectId))?.match(/(?<=^- \S+Z: ).*$/gm) ?? []
