import type { Dispatch, SetStateAction } from 'react'
import type { NarrativeAccountRecord } from '../../../shared/analytic/analyticState'
import type { AnalyticHost } from '../AnalyticHost'

/** What the stages of narrative analysis hand to each other, beside what the studio gives them. */
export interface NarrativeHost extends AnalyticHost {
  /** The episode in hand, on the timeline and in the accounts; empty for none. */
  episodeId: string
  chooseEpisode: Dispatch<SetStateAction<string>>
  showsTimeline: boolean
  showTimeline: (shows: boolean) => void
  /** Takes a new account in hand, and answers whether it is stored. */
  create: (account: NarrativeAccountRecord) => Promise<boolean>
  openAccount: (accountId: string) => void
  /** Begins a comparison with an account. */
  compare: (accountId: string) => void
  openComparison: (comparisonId: string) => void
}
