import { useState } from 'react'
import { useNavigate } from 'react-router'
import type { ProjectMeta } from '../../shared/study/projectRecords'
import { api } from '../frame/api'
import { messageDialog } from '../frame/dialogs/confirmDialog'
import { friendlyError } from '../frame/errorWords'
import { saveBeforeExport } from '../frame/saving/unsavedWork'

/** A copy without the latest words would look as whole as any other. */
export const copyProject = (projectId: string): Promise<ProjectMeta> =>
  saveBeforeExport(projectId).then(() => api.project.duplicate(projectId))

/** Copies a project. With its recordings that can take minutes, in which the researcher may go elsewhere. */
export function useDuplicateProject() {
  const [copying, setCopying] = useState<ProjectMeta>()
  const navigate = useNavigate()

  async function duplicate(project: ProjectMeta) {
    const asked = location.hash
    setCopying(project)
    try {
      const copy = await copyProject(project.id)
      // Nobody is called away from what they are doing by now.
      if (location.hash === asked) navigate(`/projects/${copy.id}`)
    } catch (failure) {
      messageDialog('The project could not be duplicated.', friendlyError(failure))
    }
    setCopying(undefined)
  }

  return { copying, duplicate }
}
