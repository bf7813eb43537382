import { hasAnalyticWorkspace } from '../../shared/analytic/hasAnalyticWorkspace'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { readRecentPlace } from '../analytic/recentPlace'
import { PHASES } from '../analytic/stages'
import { readRecentPlace as readReflexivePlace } from '../reflexive/recentPlace'
import { loadStudioSession } from '../studio/studioSession'
import { whereYouWere } from './resumeWords'
import type { OverviewSummary } from './useOverviewSummary'

/** Where a study's studio was left, in words, and the address that leads back there. */
export function placeLeft(
  { id, method_type: method }: ProjectDetail,
  themeNames: OverviewSummary['themeNames'],
) {
  const studio = `/projects/${id}/studio`
  const { page: studioPage } = loadStudioSession(id)
  if (hasAnalyticWorkspace(method)) {
    const recent = readRecentPlace(method, id)
    const stage = PHASES[method].find((phase) => phase.id === recent?.stage)
    // This one opens at its home page unless it is asked for a stage.
    const to = stage ? `${studio}?phase=${stage.id}` : studio
    return { where: whereYouWere({ method, studioPage, stageName: stage?.label }), to }
  }
  if (method !== 'reflexive_ta') {
    const stageName = method === 'framework' ? 'Build framework' : undefined
    return { where: whereYouWere({ method, studioPage, stageName }), to: studio }
  }
  const place = readReflexivePlace(id)
  const themeName = place && themeNames?.get(place.themeId)
  return { where: whereYouWere({ method, rtaStage: place?.stage, themeName }), to: studio }
}
