import { useMemo } from 'react'
import type {
  AnalyticState,
  NarrativeComparisonRecord,
} from '../../../shared/analytic/analyticState'
import { accountComparisonName } from '../../../shared/analytic/narrativeAccounts'
import { inUse } from '../../../shared/coding/codeCategories'
import { type StudioRoad, useDraft } from '../../studio/useWorkspace'
import type { FindingsSource } from '../findings/DrawnOn'
import type { AccountOutline } from './useNarrativePassages'

export const useAccountComparisons = ({ controller }: StudioRoad<AnalyticState>) =>
  useDraft(controller, (draft) => draft.narrativeComparisons) ?? NONE

const NONE: readonly NarrativeComparisonRecord[] = []

/** What a section of the findings can draw on: each account with its episodes, then the comparisons. */
export function useNarrativeSources(
  road: StudioRoad<AnalyticState>,
  accounts: readonly AccountOutline[],
): FindingsSource[] {
  const comparisons = useAccountComparisons(road)
  return useMemo(
    () => [
      ...inUse(accounts).flatMap(({ id, name, episodes }) => [
        { list: 'accountIds' as const, id, name },
        ...episodes.map(({ id, name }) => ({
          list: 'episodeIds' as const,
          id,
          name,
          isPart: true,
        })),
      ]),
      ...inUse(comparisons).map((comparison) => ({
        list: 'comparisonIds' as const,
        id: comparison.id,
        name: accountComparisonName(accounts, comparison),
      })),
    ],
    [accounts, comparisons],
  )
}
