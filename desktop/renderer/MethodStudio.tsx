import type { ComponentType, ReactNode } from 'react'
import { useParams } from 'react-router'
import { type WorkspaceName, workspaceOf } from '../shared/studio/workspaceOf'
import type { ProjectDetail } from '../shared/study/projectRecords'
import { loadScreen } from './frame/loadScreen'
import { Page } from './frame/Page'
import type { OpeningHint } from './studio/studioRequest'
import { ReadState } from './study/ReadState'
import { useProject } from './study/useStored'

const AnalysisStudio = loadScreen(() => import('./ipa/AnalysisStudio'), 'AnalysisStudio')

interface StudioProps {
  project: ProjectDetail
  initial?: OpeningHint
}

const STUDIOS: Record<WorkspaceName, ComponentType<StudioProps>> = {
  analytic: loadScreen(() => import('./analytic/AnalyticStudio'), 'AnalyticStudio'),
  framework: loadScreen(() => import('./framework/FrameworkStudio'), 'FrameworkStudio'),
  reflexive: loadScreen(() => import('./reflexive/ReflexiveStudio'), 'ReflexiveStudio'),
}

interface MethodStudioProps {
  initial?: OpeningHint
  /** For methods that have no studio of their own. */
  fallback?: ReactNode
}

/** One address for the analysis of every study: the studio of its method. */
export function MethodStudio({ initial, fallback }: MethodStudioProps) {
  const { projectId = '' } = useParams()
  const study = useProject(projectId)
  const { value: project } = study
  if (project) {
    // Nothing of one study or method is carried into another.
    const key = `${project.id}:${project.method_type}`
    const workspace = workspaceOf(project.method_type)
    const Studio = workspace && STUDIOS[workspace]
    if (Studio) return <Studio key={key} project={project} initial={initial} />
    return fallback ?? <AnalysisStudio key={key} project={project} />
  }
  return (
    <Page>
      <ReadState of={[study]} waiting="Opening analysis…" />
    </Page>
  )
}
