import { archiveForSuccessor } from '../studio/archiveForSuccessor'
import type {
  AnalyticState,
  NarrativeAccountRecord,
  NarrativeComparisonRecord,
  NarrativeEpisode,
} from './analyticState'

interface EpisodePlace {
  account: NarrativeAccountRecord
  episode: NarrativeEpisode
}

export const reviseNarrativeAccount = (
  state: AnalyticState,
  priorAccountIds: string[],
  account: NarrativeAccountRecord,
): AnalyticState => ({
  ...state,
  accounts: archiveForSuccessor(state.accounts, priorAccountIds, { ...account, priorAccountIds }),
})

/** Every episode in the order told, those of archived accounts included. */
export const narrativeEpisodes = (state: Pick<AnalyticState, 'accounts'>): EpisodePlace[] =>
  state.accounts.flatMap((account) => account.episodes.map((episode) => ({ account, episode })))

interface Arranged {
  name: string
  episodes: readonly Pick<NarrativeEpisode, 'name' | 'evidenceIds'>[]
}

const origins = new WeakMap<readonly Arranged[], ReadonlyMap<string, string>>()

/** Where a marked passage is used: "Leaving in Ann’s account · Home in Ann’s account". */
export function passageOrigin(
  { accounts }: { accounts: readonly Arranged[] },
  annotationId: string,
): string {
  const index = origins.get(accounts) ?? originsIn(accounts)
  origins.set(accounts, index)
  return index.get(annotationId) ?? 'Marked, not yet in an episode'
}

/** Accounts are gone through once, however many passages are looked up in them. */
function originsIn(accounts: readonly Arranged[]): ReadonlyMap<string, string> {
  const index = new Map<string, string>()
  for (const account of accounts) {
    for (const { name, evidenceIds } of account.episodes) {
      for (const id of evidenceIds) {
        const earlier = index.get(id)
        const place = `${name} in ${account.name}`
        index.set(id, earlier ? `${earlier} · ${place}` : place)
      }
    }
  }
  return index
}

type Named = Pick<NarrativeAccountRecord, 'id' | 'name'>
type Comparison = Pick<NarrativeComparisonRecord, 'title' | 'leftAccountId' | 'rightAccountId'>

const accountName = (accounts: readonly Named[], accountId: string): string =>
  accounts.find(({ id }) => id === accountId)?.name ?? 'Unavailable account'

/** "Ann’s account / Zoe’s account" */
export const comparedAccounts = (
  accounts: readonly Named[],
  { leftAccountId, rightAccountId }: Comparison,
): string => `${accountName(accounts, leftAccountId)} / ${accountName(accounts, rightAccountId)}`

/** Its title; without one, the accounts that it compares. */
export const accountComparisonName = (accounts: readonly Named[], comparison: Comparison): string =>
  comparison.title.trim() || comparedAccounts(accounts, comparison)
