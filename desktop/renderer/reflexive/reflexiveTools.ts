/*
 * Builds the Tools menu of a reflexive study: two places within the analysis, then the transcript
 * editor while an interview is being read, then the study's records.
 */
import { editTranscript, STUDY_RECORDS, type Tool } from '../studio/standardTools'
import type { StageHost } from './StageHost'
import { isReading } from './stages'

/** What the studio's Tools menu leads to. */
export function reflexiveTools({ project, stage, go, reading: { caseId } }: StageHost): Tool[] {
  // The entry of the present stage is shown as pressed.
  const place = (label: string, to: 'home' | 'orientation'): Tool => ({
    label,
    pressed: stage === to,
    onClick: () => go(to),
  })
  return [
    place('Analysis overview', 'home'),
    place('Study context', 'orientation'),
    ...(isReading(stage) && caseId ? [editTranscript(project.id, caseId)] : []),
    ...STUDY_RECORDS(project.id),
  ]
}
