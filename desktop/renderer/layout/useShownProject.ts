import { useEffect } from 'react'
import { useLocation, useMatch } from 'react-router'
import type { ProjectDetailForScreens, ProjectMeta } from '../../shared/study/projectRecords'
import { useProjectChanges } from '../frame/projectChanges'
import { readLastProject, rememberProject } from '../projects/lastProject'
import { recordIn } from '../study/recordIn'
import { useProject, useProjects } from '../study/useStored'

interface ShownProject {
  /** None on the screens that belong to no project. */
  projectId: string | undefined
  /** None until it has been read, so that nobody acts on the project shown before. */
  project: ProjectDetailForScreens | undefined
  /** Its name and cover, which the list of projects may know earlier. */
  cover: ProjectMeta | undefined
  reload: () => Promise<void>
}

/** The project of the current address; beside the focus timer, the one that was open last. */
export function useShownProject(): ShownProject {
  const { pathname, key } = useLocation()
  const inAddress = useMatch('/projects/:projectId/*')?.params.projectId
  const opened = pathname === '/projects/new' ? undefined : inAddress
  const { value: projects, reload: reloadAll } = useProjects()
  const last = pathname === '/focus' ? readLastProject() : undefined
  // It may have been deleted since.
  const projectId = opened ?? (last && projects?.find(({ id }) => id === last)?.id)
  const { value, error, reload } = useProject(projectId)

  useEffect(() => {
    if (opened) rememberProject(opened)
  }, [opened])
  function readAgain() {
    void reload()
    void reloadAll()
  }
  useProjectChanges(readAgain)
  // biome-ignore lint/correctness/useExhaustiveDependencies: each navigation brings what nobody told the page.
  useEffect(readAgain, [key])

  const project = error === undefined ? value : undefined
  return { projectId, project, cover: project ?? recordIn(projects, projectId), reload }
}
