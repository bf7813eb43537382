/*
 * Hands requests for the study context directly to reading and writing it, without a step in the
 * undo history.
 */
import type { studyContext } from '../../../bridge/catalogue/studyContext'
import type { Handlers } from '../../requests/handlers'
import { getStudyContext, setStudyContext } from './studyContext'

export const studyContextRequests: Handlers<typeof studyContext> = {
  get: (_request, projectId) => getStudyContext(projectId),
  set: (_request, projectId, patch) => setStudyContext(projectId, patch),
}
