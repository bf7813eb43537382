import {
  type AnalyticState,
  EMPTY_ANALYTIC,
  type NarrativeComparisonRecord,
} from '../../../../shared/analytic/analyticState'
import { changeById } from '../../../../shared/plain/changeById'
import type { Change } from '../../../studio/WorkspaceController'

type Edit = Change<AnalyticState>

export const newAccountComparison = (
  leftAccountId: string,
  rightAccountId: string,
): NarrativeComparisonRecord => ({
  id: crypto.randomUUID(),
  ...EMPTY_ANALYTIC['narrativeComparisons.*'],
  ...{ leftAccountId, rightAccountId },
})

export const addAccountComparison =
  (comparison: NarrativeComparisonRecord): Edit =>
  (state) => ({
    ...state,
    narrativeComparisons: [...(state.narrativeComparisons ?? []), comparison],
  })

/** Changes nothing once the comparison is gone. */
export const changeAccountComparison =
  (
    comparisonId: string,
    change: (comparison: NarrativeComparisonRecord) => Partial<NarrativeComparisonRecord>,
  ): Edit =>
  (state) => {
    const before = state.narrativeComparisons ?? []
    const narrativeComparisons = changeById(before, comparisonId, change)
    return narrativeComparisons === before ? state : { ...state, narrativeComparisons }
  }
