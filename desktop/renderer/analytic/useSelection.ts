import { useEffect, useState } from 'react'
import type { AnalyticMethod, AnalyticState } from '../../shared/analytic/analyticState'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import type { WorkspaceController } from '../studio/WorkspaceController'
import { readRecentPlace, writeRecentPlace } from './recentPlace'
import { isPhase } from './stages'
import type { StudioPlace } from './useStudioPlace'

/** What the researcher develops: accounts in narrative analysis, else categories. */
export const itemsOf = ({ method, accounts, categories }: AnalyticState) =>
  method === 'narrative' ? accounts : categories

/** The category or account in hand, and where the researcher last worked. */
export function useSelection(
  { id, method_type }: ProjectDetail,
  controller: WorkspaceController<AnalyticState>,
  { stage, caseId }: Pick<StudioPlace, 'stage' | 'caseId'>,
) {
  const method = method_type as AnalyticMethod
  const [recent, setRecent] = useState(() => readRecentPlace(method, id))
  const [selected, select] = useState(() => {
    const inUse = itemsOf(controller.get()).filter(({ archived }) => !archived)
    return (inUse.find((item) => item.id === recent?.selected) ?? inUse[0])?.id ?? ''
  })
  useEffect(() => {
    if (!isPhase(method, stage)) return
    const place = { stage, caseId, selected }
    setRecent(place)
    writeRecentPlace(method, id, place)
  }, [method, id, stage, caseId, selected])
  return { selected, select, recent }
}
