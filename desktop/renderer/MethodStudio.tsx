import type { ReactNode } from 'react'
import { useParams } from 'react-router'
import { hasAnalyticWorkspace } from '../shared/analytic/hasAnalyticWorkspace'
import type { ProjectDetail } from '../shared/study/projectRecords'
import type { OpeningHint } from './analytic/useStudioPlace'
import { Failure } from './frame/controls/Failure'
import { Waiting } from './frame/controls/Waiting'
import { loadScreen } from './frame/loadScreen'
import { NotBuilt } from './frame/NotBuilt'
import { Page } from './frame/Page'
import { useProject } from './study/useStored'

const AnalyticStudio = loadScreen(() => import('./analytic/AnalyticStudio'), 'AnalyticStudio')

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

/** Keyed by the study and its method: nothing of one is carried into another. */
function studioOf(project: ProjectDetail, initial: OpeningHint | undefined): ReactNode {
  if (hasAnalyticWorkspace(project.method_type)) {
    const key = `${project.id}:${project.method_type}`
    return <AnalyticStudio key={key} project={project} initial={initial} />
  }
  return undefined
}
