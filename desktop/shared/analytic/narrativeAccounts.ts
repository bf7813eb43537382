import { archiveForSuccessor } from '../studio/archiveForSuccessor'
import type { AnalyticState, NarrativeAccountRecord, NarrativeEpisode } from './analyticState'

export interface EpisodePlace {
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

/** Where a marked passage is used: "Leaving in Ann’s account · Home in Ann’s account". */
export function passageOrigin(
  state: Pick<AnalyticState, 'accounts'>,
  annotationId: string,
): string {
  const places = narrativeEpisodes(state).filter(({ episode }) =>
    episode.evidenceIds.includes(annotationId),
  )
  const names = places.map(({ account, episode }) => `${episode.name} in ${account.name}`)
  return names.join(' · ') || 'Marked, not yet in an episode'
}
