/*
 * Checks narrative accounts and the comparisons between them, throwing the sentence for the first
 * fault. The map that checkedAccounts returns is what checkAccountComparison needs to look up both
 * sides, so accounts are checked first. Shapes are tested before references, because the lookups
 * rely on ids and lists of the right type.
 */
import type { NarrativeAccountRecord } from '../../../shared/analytic/analyticState'
import { byId } from '../../../shared/plain/byId'
import {
  assert,
  fits,
  identified,
  isFilled,
  isFlag,
  isFreeName,
  isFreeNames,
  isText,
  optional,
} from '../studio/recordChecks'

const hasAccountFields = fits({
  id: isText,
  name: isFilled,
  context: isText,
  voice: isText,
  interpretation: isText,
  transcriptIds: isFreeNames,
  episodes: identified(isFreeName),
  archived: optional(isFlag),
  priorAccountIds: optional(isFreeNames),
})
const isEpisode = fits({
  id: isText,
  name: isFilled,
  when: isText,
  interpretation: isText,
  evidenceIds: isFreeNames,
})

type Accounts = ReadonlyMap<string, NarrativeAccountRecord>

/** The accounts of a narrative analysis, unless one has a fault. */
export function checkedAccounts(items: readonly unknown[]): Accounts {
  // All accounts are in the map before any prior id is looked up, so an account may name one that
  // comes later in the list. Naming itself is refused.
  const accounts = byId(items.map(checkedAccount))
  for (const { id, priorAccountIds = [] } of accounts.values()) {
    const areThere = priorAccountIds.every((prior) => prior !== id && accounts.has(prior))
    assert(areThere, 'An account this one was revised from is unavailable.')
  }
  return accounts
}

function checkedAccount(account: unknown): NarrativeAccountRecord {
  assert(
    hasAccountFields(account) && account.transcriptIds.length > 0,
    'A narrative account contains invalid fields.',
  )
  // The account's own check only establishes that episodes have usable ids; their remaining fields
  // are checked here.
  const episodes = account.episodes.map((episode) => {
    assert(isEpisode(episode), 'An episode contains invalid fields.')
    return episode
  })
  return { ...account, episodes }
}

const hasSides = fits({
  leftAccountId: isText,
  rightAccountId: isText,
  title: isText,
  memo: isText,
  question: isText,
})
const hasMark = fits({ archived: optional(isFlag) })
const hasEpisodes = fits({ episodeIds: optional(isFreeNames) })

export function checkAccountComparison(comparison: unknown, accounts: Accounts): void {
  assert(
    hasSides(comparison) && comparison.leftAccountId !== comparison.rightAccountId,
    'Choose two different narrative accounts.',
  )
  // Archived accounts are in the map too, so archiving one keeps its comparisons valid while
  // removing it does not.
  const left = accounts.get(comparison.leftAccountId)
  const right = accounts.get(comparison.rightAccountId)
  assert(
    left && right,
    'Keep accounts used by comparisons. Archive an account instead of removing it.',
  )
  assert(hasMark(comparison), 'An account comparison contains invalid fields.')
  // Episodes of the two compared accounts alone count, so one from a third account is refused.
  // Leaving episodeIds out passes.
  const episodes = byId([...left.episodes, ...right.episodes])
  assert(
    hasEpisodes(comparison) && (comparison.episodeIds?.every((id) => episodes.has(id)) ?? true),
    'Keep the episodes a comparison is about, within the two accounts it compares.',
  )
}
