import { useEffect, useReducer, useState } from 'react'
import { useParams } from 'react-router'
import type { ProjectDetailForScreens } from '../../shared/projectRecords'
import { api } from '../frame/api'
import { Notice } from '../frame/controls/Notice'
import { PageHeader } from '../frame/controls/PageHeader'
import { friendlyError } from '../frame/errorWords'
import { Page } from '../frame/Page'
import { useProjectChanges } from '../frame/projectChanges'
import { methodName } from './methodName'

/** The page a project opens on. */
export function Dashboard() {
  const { projectId = '' } = useParams()
  const [project, setProject] = useState<ProjectDetailForScreens>()
  const [error, setError] = useState('')
  const [turn, reload] = useReducer((count: number) => count + 1, 0)

  useProjectChanges(reload)
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change of the project reads it again.
  useEffect(() => {
    let shown = true
    api.project.get(projectId).then(
      (detail) => shown && setProject(detail),
      (failure) => shown && setError(friendlyError(failure)),
    )
    return () => {
      shown = false
    }
  }, [projectId, turn])

  if (error) {
    return (
      <Page>
        <Notice tone="danger">{error}</Notice>
      </Page>
    )
  }
  if (!project) return null
  const about = [methodName(project.method_type), project.study_title].filter(Boolean)
  return (
    <Page wide>
      <PageHeader title={project.title} subtitle={about.join(' · ')} />
      <p>Interviews, next steps and reflections aren’t shown here yet.</p>
    </Page>
  )
}
