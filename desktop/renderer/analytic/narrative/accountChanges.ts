import {
  type AnalyticState,
  EMPTY_ANALYTIC,
  type NarrativeAccountRecord,
  type NarrativeEpisode,
} from '../../../shared/analytic/analyticState'
import { changeById } from '../../../shared/plain/changeById'
import type { StudioRoad } from '../../studio/useWorkspace'
import type { Change } from '../../studio/WorkspaceController'

// Every change finds its account and episode anew, and changes nothing once one of them has gone.

type Edit = Change<AnalyticState>

export const newAccount = (name: string, transcriptId: string): NarrativeAccountRecord => ({
  id: crypto.randomUUID(),
  ...EMPTY_ANALYTIC['accounts.*'],
  name,
  transcriptIds: [transcriptId],
})

export const newEpisode = (name: string, evidenceIds: readonly string[]): NarrativeEpisode => ({
  id: crypto.randomUUID(),
  ...EMPTY_ANALYTIC['accounts.*.episodes.*'],
  name,
  evidenceIds: [...evidenceIds],
})

export const addAccount =
  (account: NarrativeAccountRecord): Edit =>
  (state) => ({ ...state, accounts: [...state.accounts, account] })

export const changeAccount =
  (
    accountId: string,
    change: (account: NarrativeAccountRecord) => Partial<NarrativeAccountRecord>,
  ): Edit =>
  (state) => {
    const accounts = changeById(state.accounts, accountId, change)
    return accounts === state.accounts ? state : { ...state, accounts }
  }

export const changeEpisode = (
  accountId: string,
  episodeId: string,
  change: (episode: NarrativeEpisode) => Partial<NarrativeEpisode>,
): Edit =>
  changeAccount(accountId, ({ episodes }) => ({
    episodes: changeById(episodes, episodeId, change),
  }))

type Road = Pick<StudioRoad<AnalyticState>, 'edit'>

/** Typing in the words of an account. */
export const editAccount = (
  { edit }: Road,
  accountId: string,
  fields: Partial<NarrativeAccountRecord>,
): void =>
  edit(
    changeAccount(accountId, () => fields),
    { label: 'Edit narrative account' },
  )

export const editEpisode = (
  { edit }: Road,
  accountId: string,
  episodeId: string,
  change: (episode: NarrativeEpisode) => Partial<NarrativeEpisode>,
): void => edit(changeEpisode(accountId, episodeId, change), { label: 'Edit narrative episode' })

export const reorderEpisodes = (
  { edit }: Road,
  accountId: string,
  episodeId: string,
  to: number,
): void => edit(moveEpisode(accountId, episodeId, to), { label: 'Reorder narrative episodes' })

export const removeEpisode = (accountId: string, episodeId: string): Edit =>
  changeAccount(accountId, ({ episodes }) => ({
    episodes: episodes.filter(({ id }) => id !== episodeId),
  }))

/** Those between move up by one. The place is counted in the list without the episode. */
export const moveEpisode = (accountId: string, episodeId: string, to: number): Edit =>
  changeAccount(accountId, ({ episodes }) => {
    const from = episodes.findIndex(({ id }) => id === episodeId)
    if (from === -1 || to < 0 || to >= episodes.length || to === from) return {}
    const others = episodes.filter(({ id }) => id !== episodeId)
    return {
      episodes: [...others.slice(0, to), ...episodes.slice(from, from + 1), ...others.slice(to)],
    }
  })

/** What takes the place of one account or of two: their interviews and episodes, with all writing still to do. */
export const revisedAccount = (
  name: string,
  revised: readonly NarrativeAccountRecord[],
): NarrativeAccountRecord => ({
  ...newAccount(name, ''),
  transcriptIds: [...new Set(revised.flatMap(({ transcriptIds }) => transcriptIds))],
  episodes: revised.flatMap(({ episodes }) =>
    episodes.map(({ name, evidenceIds }) => newEpisode(name, evidenceIds)),
  ),
})
