import { useEffect, useReducer, useState } from 'react'
import { useLocation, useMatch } from 'react-router'
import type { ProjectDetailForScreens } from '../../shared/study/projectRecords'
import { api } from '../frame/api'
import { useProjectChanges } from '../frame/projectChanges'
import { readLastProject, rememberProject } from '../projects/lastProject'

interface ShownProject {
  /** None on the screens that belong to no project. */
  projectId: string | undefined
  /** None until it has been read, so that nobody acts on the project shown before. */
  project: ProjectDetailForScreens | undefined
  reload: () => void
}

/** The project of the current address; beside the focus timer, the one that was open last. */
export function useShownProject(): ShownProject {
  const { pathname, key } = useLocation()
  const inAddress = useMatch('/projects/:projectId/*')?.params.projectId
  const opened = pathname === '/projects/new' ? undefined : inAddress
  const projectId = opened ?? (pathname === '/focus' ? readLastProject() : undefined)
  const [loaded, setLoaded] = useState<ProjectDetailForScreens>()
  const [turn, reload] = useReducer((count: number) => count + 1, 0)

  useEffect(() => {
    if (opened) rememberProject(opened)
  }, [opened])
  useProjectChanges(reload)
  useEffect(() => api.job.onProgress(({ status }) => status !== 'running' && reload()), [])
  // biome-ignore lint/correctness/useExhaustiveDependencies: each navigation and each piece of news reads again.
  useEffect(() => {
    if (!projectId) return
    let latest = true
    const show = (project?: ProjectDetailForScreens) => latest && setLoaded(project)
    api.project.get(projectId).then(show, () => show())
    return () => {
      latest = false
    }
  }, [projectId, key, turn])

  return { projectId, project: loaded?.id === projectId ? loaded : undefined, reload }
}
