import type { AnalyticMethod } from '../../shared/analytic/analyticState'
import { type WorkspaceName, workspaceOf } from '../../shared/studio/workspaceOf'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { readRecentPlace } from '../analytic/recentPlace'
import { PHASES } from '../analytic/stages'
import { readRecentPlace as readReflexivePlace } from '../reflexive/recentPlace'
import { loadStudioSession } from '../studio/studioSession'
import { type StudioPlace, whereYouWere } from './resumeWords'
import type { OverviewSummary } from './useOverviewSummary'

type ThemeNames = OverviewSummary['themeNames']

interface StageLeft extends Omit<StudioPlace, 'method' | 'studioPage'> {
  /** For a studio that opens at its home page unless it is asked for a stage. */
  phase?: string
}

const STAGES_LEFT: Record<
  WorkspaceName,
  (project: ProjectDetail, themeNames: ThemeNames) => StageLeft
> = {
  analytic({ id, method_type }) {
    const method = method_type as AnalyticMethod
    const recent = readRecentPlace(method, id)
    const stage = PHASES[method].find((phase) => phase.id === recent?.stage)
    return { stageName: stage?.label, phase: stage?.id }
  },
  framework: () => ({ stageName: 'Build framework' }),
  reflexive({ id }, themeNames) {
    const place = readReflexivePlace(id)
    return { rtaStage: place?.stage, themeName: place && themeNames?.get(place.themeId) }
  },
}

/** Where a study's studio was left, in words, and the address that leads back there. */
export function placeLeft(project: ProjectDetail, themeNames: ThemeNames) {
  const { id, method_type: method } = project
  const workspace = workspaceOf(method)
  const left: StageLeft = workspace ? STAGES_LEFT[workspace](project, themeNames) : {}
  const studio = `/projects/${id}/studio`
  return {
    where: whereYouWere({ ...left, method, studioPage: loadStudioSession(id).page }),
    to: left.phase ? `${studio}?phase=${left.phase}` : studio,
  }
}
