import type { ReactNode } from 'react'
import { useParams } from 'react-router'
import { hasAnalyticWorkspace } from '../shared/analytic/hasAnalyticWorkspace'
import type { MethodType } from '../shared/study/methodTypes'
import type { ProjectDetail } from '../shared/study/projectRecords'
import { Failure } from './frame/controls/Failure'
import { Waiting } from './frame/controls/Waiting'
import { loadScreen } from './frame/loadScreen'
import { NotBuilt } from './frame/NotBuilt'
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
  if (project) return studioOf(project, initial) ?? fallback ?? <NotBuilt title="Analysis" />
  return <Page>{error ? <Failure error={error} /> : <Waiting>Opening analysis…</Waiting>}</Page>
}

const ANALYSED_HERE: readonly MethodType[] = ['ipa', 'general', 'custom', 'other']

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
  if (ANALYSED_HERE.includes(project.method_type)) {
    return <AnalysisStudio key={`${project.id}:${project.method_type}`} project={project} />
  }
  return undefined
}
