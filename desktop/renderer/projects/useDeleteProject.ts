import type { ProjectDeletionResult } from '../../shared/settings/storage'
import { api } from '../frame/api'
import { useJobs } from '../jobs/useJobs'
import { forgetProjectLocalState } from './forgetProjectLocalState'

/** Deletes a project, and then all that the page still knows of it. */
export function useDeleteProject(): (projectId: string) => Promise<ProjectDeletionResult> {
  const { forget } = useJobs()
  return async (projectId) => {
    const deleted = await api.project.remove(projectId)
    forgetProjectLocalState(projectId)
    forget(projectId)
    return deleted
  }
}
