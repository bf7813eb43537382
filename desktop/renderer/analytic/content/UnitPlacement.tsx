/*
 * Computes where a unit stands from two sources: the decision in the analytic draft, and the codes
 * now stored on its passage.
 */
import type { AnalyticState } from '../../../shared/analytic/analyticState'
import { contentUnitPlacement } from '../../../shared/analytic/contentUnits'
import type { Code } from '../../../shared/coding/codes'
import { type StudioRoad, useDraft } from '../../studio/useWorkspace'
import { recordIn } from '../../study/recordIn'
import { useAnnotation, useCodes } from '../../study/useStored'

interface UnitPlacementProps {
  road: Pick<StudioRoad<AnalyticState>, 'projectId' | 'controller'>
  unitId: string
}

/** Which categories a unit stands in, and why. */
export function UnitPlacement({ road: { projectId, controller }, unitId }: UnitPlacementProps) {
  const codes = useCodes(projectId).value
  // A passage that isn't found counts as one without codes, so the decision alone speaks for it.
  const codeIds = useAnnotation(projectId, unitId)?.code_ids ?? []
  return useDraft(controller, (draft) =>
    contentUnitPlacement(draft, draft.units[unitId], codeIds, (id) => codeName(codes, id)),
  )
}

/**
 * An id without a record still gets words to show.
 */
export const codeName = (codes: readonly Code[] | undefined, codeId: string): string =>
  recordIn(codes, codeId)?.name ?? 'a code since removed'
