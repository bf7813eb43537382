import type { ReactNode } from 'react'
import { useParams } from 'react-router'
import { hasAnalyticWorkspace } from '../shared/analytic/hasAnalyticWorkspace'
import type { ProjectDetail } from '../shared/study/projectRecords'
import { Failure } from './frame/controls/Failure'
import { Waiting } from './frame/controls/Waiting'
import { loadScreen } from './frame/loadScreen'
import { Page } from './frame/Page'
import type { OpeningHint } from './studio/studioRequest'
import { useProject } from './study/useStored'

const AnalysisStudio = loadScreen(() => import('./ipa/AnalysisStudio'), 'AnalysisStudio')
const AnalyticStudio = loadScreen(() => import('./analytic/AnalyticStudio'), 'AnalyticStudio')
const FrameworkStudio = loadScreen(() => import('./framework/FrameworkStudio'), 'FrameworkStudio')
const ReflexiveStudio = loadScreen(() => import('./reflexive/ReflexiveStudio'), 'ReflexiveStudio')

interface MethodStudioProps {
  initial?: OpeningHint
  /** For methods that have no studio of their own. */
  fallback?: ReactNode
}

/** One address for the analysis of every study: the studio of its method. */
export function MethodStudio({ initial, fallback }: MethodStudioProps) {
  const { projectId = '' } = useParams()
  const { value: project, error } = useProject(projectId)
  if (project) {
    const key = `${project.id}:${project.method_type}`
    return studioOf(project, initial) ?? fallback ?? <AnalysisStudio key={key} project={project} />
  }
  return <Page>{error ? <Failure error={error} /> : <Waiting>Opening analysis…</Waiting>}</Page>
}

/** Keyed by the study and its method: nothing of one is carried into another. */
function studioOf(project: ProjectDetail, initial: OpeningHint | undefined): ReactNode {
  if (hasAnalyticWorkspace(project.method_type)) {
    const key = `${project.id}:${project.method_type}`
    return <AnalyticStudio key={key} project={project} initial={initial} />
  }
  if (project.method_type === 'framework') {
    return <FrameworkStudio key={project.id} project={project} initial={initial} />
  }
  if (project.method_type === 'reflexive_ta') {
    return <ReflexiveStudio key={project.id} project={project} initial={initial} />
  }
  return undefined
}
