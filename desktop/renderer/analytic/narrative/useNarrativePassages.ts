import type { ReactNode } from 'react'
import type { AnalyticState } from '../../../shared/analytic/analyticState'
import { passageOrigin } from '../../../shared/analytic/narrativeAccounts'
import { usePassages } from '../../coding/usePassages'
import { useOutline } from '../../studio/useWorkspace'
import type { AnalyticHost } from '../AnalyticHost'

/** The accounts without what is written about them: they stay the same while somebody writes. */
const outlineAccounts = ({ accounts }: AnalyticState) =>
  accounts.map((account) => {
    const { id, name, archived = false, transcriptIds, episodes, priorAccountIds = [] } = account
    return {
      ...{ id, name, archived, transcriptIds, priorAccountIds },
      episodes: episodes.map(({ id, name, when, evidenceIds }) => ({
        id,
        name,
        when,
        evidenceIds,
      })),
    }
  })

export type AccountOutline = ReturnType<typeof outlineAccounts>[number]
export type EpisodeOutline = AccountOutline['episodes'][number]

/** How passages are shown here: with the episodes that they are in, unless there is more to say. */
export function useNarrativePassages({ project, road, openSource }: AnalyticHost) {
  const accounts = useOutline(road.controller, outlineAccounts)
  const passages = usePassages(project, openSource)
  const draw =
    (kind: 'quote' | 'row') =>
    (id: string, action?: ReactNode, reason: ReactNode = passageOrigin({ accounts }, id)) =>
      passages[kind](id, action, reason)
  return { accounts, quote: draw('quote'), row: draw('row') }
}
