import type { project } from '../../bridge/catalogue/project'
import { assertAvatar } from '../../shared/avatars/avatarTokens'
import { renewReviews } from '../analysis/studio/renewReviews'
import { type Handlers, OK } from '../requests/handlers'
import { projectDetailForScreens } from '../store/projectDetail'
import {
  createProject,
  listProjects,
  setParticipantPseudonym,
  setProjectCover,
  setProjectCoverLabel,
  setProjectDeadline,
  setProjectInterviewer,
  setProjectMethod,
  setProjectScene,
} from '../store/projects'
import { backupProject } from './backupProject'
import { deleteProjectCompletely } from './deleteProjectCompletely'
import { duplicateProject } from './duplicateProject'
import { renameStudy } from './renameStudy'
import { restoreProject } from './restoreProject'

export const projectRequests: Handlers<typeof project> = {
  create: (_request, input) => createProject(input),
  list: () => listProjects(),
  get(_request, projectId) {
    const study = projectDetailForScreens(projectId)
    renewReviews(study)
    return study
  },
  setParticipantPseudonym(_request, projectId, pseudonym) {
    setParticipantPseudonym(projectId, pseudonym ?? '')
    return OK
  },
  setScene(_request, projectId, sceneId) {
    setProjectScene(projectId, sceneId ?? null)
    return OK
  },
  setCover(_request, projectId, coverId) {
    setProjectCover(projectId, coverId ?? null)
    return OK
  },
  setCoverLabel(_request, projectId, label) {
    setProjectCoverLabel(projectId, label ?? null)
    return OK
  },
  setDeadline(_request, projectId, day, label) {
    setProjectDeadline(projectId, day ?? null, label ?? null)
    return OK
  },
  setInterviewer(_request, projectId, interviewer) {
    const { name, avatarId = null } = interviewer ?? {}
    assertAvatar(avatarId)
    setProjectInterviewer(projectId, { name: String(name ?? ''), avatarId })
    return OK
  },
  setMethod(_request, projectId, method) {
    setProjectMethod(projectId, method)
    return OK
  },
  remove: (_request, projectId) => deleteProjectCompletely(projectId),
  backup: ({ desktop }, projectId) => backupProject(projectId, desktop),
  restore: ({ desktop }) => restoreProject(desktop),
  async rename(_request, projectId, title) {
    await renameStudy(projectId, title)
    return OK
  },
  duplicate: (_request, projectId) => duplicateProject(projectId),
}
