/*
 * Assembles the findings account of a content analysis from the shared findings parts. It offers
 * the categories in use as sources for a section, puts the introduction with the category writing
 * at the front, and closes with the counts handed in by the caller. The text is reached through
 * the road, so this component holds no draft of its own.
 */
import { useMemo } from 'react'
import type { AnalyticState } from '../../../shared/analytic/analyticState'
import { newGroundedFinding } from '../../../shared/analytic/findingsSections'
import { inUse } from '../../../shared/coding/codeCategories'
import type { DrawPassage } from '../../coding/usePassages'
import { type StudioRoad, useDraft } from '../../studio/useWorkspace'
import { AccountIntroduction } from '../findings/AccountIntroduction'
import { CategoryWriting } from '../findings/CategoryWriting'
import { FindingsAccount } from '../findings/FindingsAccount'

interface ContentAccountProps {
  road: StudioRoad<AnalyticState>
  quote: DrawPassage
  row: DrawPassage
  /** What closes the account. */
  counts: React.ReactNode
}

/** The written account of a content analysis. */
export function ContentAccount({ road, quote, row, counts }: ContentAccountProps) {
  const categories = useDraft(road.controller, (draft) => draft.categories)
  // A category { id: 'c1', name: 'Trust' } becomes { list: 'categoryIds', id: 'c1', name: 'Trust'
  // }, where list tells the account which kind of source it is. The memo keeps the same array
  // until the categories change.
  const sources = useMemo(
    () => inUse(categories).map(({ id, name }) => ({ list: 'categoryIds' as const, id, name })),
    [categories],
  )
  return (
    <FindingsAccount
      {...{ road, quote, row, sources }}
      storageKey="kw-content-finding-"
      newSection={newGroundedFinding}
      introduction={
        <AccountIntroduction
          road={road}
          hint="This opening stays at the front of your findings. Sections follow it in the order you set, and the counts close it."
        >
          <CategoryWriting road={road} row={row} />
        </AccountIntroduction>
      }
      sourcesTitle="Categories this section draws on"
      noSources="Categories appear here as you develop them."
      closing={{ id: 'counts', title: 'Descriptive counts', page: counts }}
    />
  )
}
