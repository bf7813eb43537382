import { useCallback, useRef, useState } from 'react'
import { useSearchParams } from 'react-router'
import { Toggles } from '../../frame/controls/Toggles'
import { useKeptSwitch } from '../../frame/useKept'
import type { AnalyticHost, MethodStages } from '../AnalyticHost'
import { AccountStudy } from './AccountStudy'
import { AccountsStage } from './AccountsStage'
import { addAccount } from './accountChanges'
import { NarrativeComparisons } from './comparisons/NarrativeComparisons'
import { NarrativeAccount } from './NarrativeAccount'
import type { NarrativeHost } from './NarrativeHost'

const VIEWS = { account: 'Single account', compare: 'Compare accounts' }

/** Which view each stage of narrative analysis shows, and what they remember of each other. */
export function useNarrativeStages(studio: AnalyticHost): MethodStages<'narrative'> {
  const { project, road, selected, go } = studio
  const [episodeId, chooseEpisode] = useState('')
  const [showsTimeline, showTimeline] = useKeptSwitch(`kw-narrative-strip-${project.id}`, true)
  const [address] = useSearchParams()
  const [comparisonId, rememberComparison] = useState(address.get('comparison') ?? '')
  const [view, setView] = useState<keyof typeof VIEWS>(comparisonId ? 'compare' : 'account')
  /** The account that a new comparison is to begin with, until it does. */
  const [start, setStart] = useState('')
  const forgetStart = useCallback(() => setStart(''), [])
  /** The account that was last taken in hand, also when it has gone since. */
  const taken = useRef(selected)
  function select(accountId: string) {
    taken.current = accountId
    studio.select(accountId)
  }

  const host: NarrativeHost = {
    ...studio,
    ...{ select, episodeId, chooseEpisode, showsTimeline, showTimeline },
    async create(account) {
      const isMade = road.act('Create narrative account', addAccount(account))
      // At once: later, it would take away what is being written on by then.
      select(account.id)
      if (await isMade) return true
      if (taken.current === account.id) select(selected)
      return false
    },
    openAccount(accountId) {
      select(accountId)
      go('organise')
    },
    compare(accountId) {
      select(accountId)
      setStart(accountId)
      setView('compare')
      go('explore')
    },
    openComparison(comparisonId) {
      rememberComparison(comparisonId)
      setView('compare')
      go('explore')
    },
  }
  return {
    organise: { view: <AccountsStage host={host} /> },
    explore: {
      tools: (
        <Toggles label="Narrative thinking space" names={VIEWS} value={view} onChoose={setView} />
      ),
      view:
        view === 'account' ? (
          <AccountStudy host={host} />
        ) : (
          <NarrativeComparisons
            host={host}
            start={start}
            onStarted={forgetStart}
            remembered={comparisonId}
            onRemember={rememberComparison}
          />
        ),
    },
    write: { view: <NarrativeAccount host={host} /> },
  }
}
