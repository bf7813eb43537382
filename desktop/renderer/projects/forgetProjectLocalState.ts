import { forgetKeysOf } from '../frame/pageStorage'
import { removeDraftsOf } from '../frame/saving/Drafts'
import { dropProject } from '../frame/saving/unsavedWork'

/** Drops what the page keeps for a project. Called after the project has been deleted, never before. */
export function forgetProjectLocalState(projectId: string): void {
  if (!projectId) return
  dropProject(projectId)
  removeDraftsOf(projectId)
  forgetKeysOf(projectId)
}
