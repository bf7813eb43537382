import { useEffect, useState } from 'react'
import { useSearchParams } from 'react-router'
import type { AnalyticMethod, AnalyticState } from '../../shared/analytic/analyticState'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { useDraft } from '../studio/useWorkspace'
import type { WorkspaceController } from '../studio/WorkspaceController'
import { readRecentPlace, writeRecentPlace } from './recentPlace'
import { isPhase } from './stages'
import type { StudioPlace } from './useStudioPlace'

/** What the researcher develops: accounts in narrative analysis, else categories. */
export const itemsOf = ({ method, accounts, categories }: AnalyticState) =>
  method === 'narrative' ? accounts : categories

/** The category or account in hand, and where the researcher last worked. When it goes, as an undo can have it, the first one is. */
export function useSelection(
  { id, method_type }: ProjectDetail,
  controller: WorkspaceController<AnalyticState>,
  { stage, caseId }: Pick<StudioPlace, 'stage' | 'caseId'>,
) {
  const method = method_type as AnalyticMethod
  const [recent, setRecent] = useState(() => readRecentPlace(method, id))
  const [address] = useSearchParams()
  const [chosen, select] = useState(() => {
    const asked = address.get('account')
    if (asked) return asked
    const left = itemsOf(controller.get()).find((item) => item.id === recent?.selected)
    return left && !left.archived ? left.id : ''
  })
  const selected = useDraft(controller, (draft) => {
    const items = itemsOf(draft)
    const item = items.find((item) => item.id === chosen) ?? items.find(({ archived }) => !archived)
    return item?.id ?? ''
  })
  // It stays in hand from then on, also once it is archived.
  if (selected !== chosen) select(selected)
  useEffect(() => {
    if (!isPhase(method, stage)) return
    const place = { stage, caseId, selected }
    setRecent(place)
    writeRecentPlace(method, id, place)
  }, [method, id, stage, caseId, selected])
  return { selected, select, recent }
}
