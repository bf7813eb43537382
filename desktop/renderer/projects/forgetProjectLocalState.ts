import { keys, safeRemove } from '../frame/pageStorage'
import { diaryDrafts } from '../records/diaryDrafts'

/** Drops what the page keeps for a project. Called after the project has been deleted, never before. */
export function forgetProjectLocalState(projectId: string): void {
  if (!projectId) return
  diaryDrafts.removeProject(projectId)
  for (const key of keys()) {
    if (key.startsWith('kw-') && key.includes(projectId)) safeRemove(key)
  }
}
