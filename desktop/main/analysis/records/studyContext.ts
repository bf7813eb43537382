/*
 * Reads and writes the one record that describes a study's context. Reading lays the stored fields
 * over the empty defaults, so a missing file or field still gives a full record.
 */
import {
  EMPTY_STUDY_CONTEXT,
  type StudyContext,
  type StudyContextPatch,
} from '../../../shared/records/studyContext'
import { ensureAnalysis, studyContextPath } from '../../store/analysisFolder'
import { readJson, writeJson } from '../../store/jsonFiles'

export const getStudyContext = (projectId: string): StudyContext => ({
  ...EMPTY_STUDY_CONTEXT,
  ...readJson<Partial<StudyContext>>(studyContextPath(projectId), {}),
})

/** Takes the texts of the patch and passes over everything else. */
export function setStudyContext(projectId: string, patch: StudyContextPatch): StudyContext {
  const texts = Object.entries(patch).filter(([, value]) => typeof value === 'string')
  // The stamp comes last, so an updated_at in the patch cannot replace it.
  const context = {
    ...getStudyContext(projectId),
    ...Object.fromEntries(texts),
    updated_at: new Date().toISOString(),
  }
  ensureAnalysis(projectId)
  writeJson(studyContextPath(projectId), context)
  return context
}
