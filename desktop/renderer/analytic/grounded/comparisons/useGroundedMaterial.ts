import { useMemo } from 'react'
import type { AnalyticCategory, AnalyticState } from '../../../../shared/analytic/analyticState'
import type { ComparedMaterial } from '../../../../shared/analytic/groundedComparisons'
import type { Annotation } from '../../../../shared/coding/annotations'
import { type StudioRoad, useDraft } from '../../../studio/useWorkspace'
import { recordIn } from '../../../study/recordIn'
import { useAnnotations } from '../../../study/useStored'

export interface GroundedMaterial extends ComparedMaterial {
  categories: readonly AnalyticCategory[]
  annotations: readonly Annotation[]
  category: (id: string) => AnalyticCategory | undefined
  extract: (id: string) => Annotation | undefined
}

/** What a grounded theory compares: its categories, and the incidents that were coded. */
export function useGroundedMaterial(road: StudioRoad<AnalyticState>): GroundedMaterial {
  const categories = useDraft(road.controller, (draft) => draft.categories)
  const annotations = useAnnotations(road.projectId).value ?? NONE
  return useMemo(
    () => ({
      categories,
      annotations,
      category: (id) => recordIn(categories, id),
      extract: (id) => recordIn(annotations, id),
    }),
    [categories, annotations],
  )
}

const NONE: readonly Annotation[] = []
