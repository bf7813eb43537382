import { useMemo } from 'react'
import type { AnalyticState } from '../../../shared/analytic/analyticState'
import { newGroundedFinding } from '../../../shared/analytic/findingsSections'
import { comparisonType } from '../../../shared/analytic/groundedComparisons'
import { inUse } from '../../../shared/coding/codeCategories'
import type { DrawPassage } from '../../coding/usePassages'
import { type StudioRoad, useDraft } from '../../studio/useWorkspace'
import { recordIn } from '../../study/recordIn'
import { AccountIntroduction } from '../findings/AccountIntroduction'
import { CategoryWriting } from '../findings/CategoryWriting'
import type { FindingsSource } from '../findings/DrawnOn'
import { FindingsAccount } from '../findings/FindingsAccount'

interface GroundedAccountProps {
  road: StudioRoad<AnalyticState>
  quote: DrawPassage
  row: DrawPassage
}

/** The written account of a grounded theory. */
export const GroundedAccount = ({ road, quote, row }: GroundedAccountProps) => (
  <FindingsAccount
    {...{ road, quote, row }}
    storageKey="kw-grounded-finding-"
    newSection={newGroundedFinding}
    introduction={
      <AccountIntroduction road={road}>
        <CategoryWriting road={road} row={row} />
      </AccountIntroduction>
    }
    sources={useSources(road)}
    sourcesTitle="Categories, relationships and comparisons this section draws on"
    noSources="Categories, relationships and comparisons appear here as you develop them."
  />
)

function useSources({ controller }: StudioRoad<AnalyticState>): FindingsSource[] {
  const categories = useDraft(controller, (draft) => draft.categories)
  const relations = useDraft(controller, (draft) => draft.relations)
  const comparisons = useDraft(controller, (draft) => draft.comparisons)
  return useMemo(() => {
    const nameOf = (id: string) => recordIn(categories, id)?.name ?? 'Unavailable category'
    return [
      ...inUse(categories).map(({ id, name }) => ({ list: 'categoryIds' as const, id, name })),
      ...relations.map(({ id, fromId, label, toId }) => ({
        list: 'relationIds' as const,
        id,
        name: `${nameOf(fromId)} ${label} ${nameOf(toId)}`,
      })),
      ...inUse(comparisons).map((comparison) => ({
        list: 'comparisonIds' as const,
        id: comparison.id,
        name: comparison.title?.trim() || comparisonType(comparison),
      })),
    ]
  }, [categories, relations, comparisons])
}
