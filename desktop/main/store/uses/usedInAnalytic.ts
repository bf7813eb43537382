import type {
  AnalyticState,
  NarrativeAccountRecord,
  NarrativeComparisonRecord,
} from '../../../shared/analytic/analyticState'
import {
  chosenQuotations,
  type DoomedInterview,
  type FindUses,
  type InterviewUse,
  isBlank,
  nameOrArchived,
  names,
  readingNotes,
  titleOf,
  toPhase,
  usedIf,
  usesNamed,
} from './interviewUses'

type Writing = Partial<AnalyticState>

/**
 * No screen takes a comparison, an account or the decision on a content unit out of a study again: once nothing is
 * written in it, it goes with its interview.
 */
export const usedInAnalytic: FindUses = (content, interview) => {
  const { categories, findingsSections, familiarisation, ...rest } = content as Writing
  const { accounts, narrativeComparisons, comparisons, units, ...others } = rest
  return [
    ...usedInAccounts({ accounts, narrativeComparisons }, interview),
    ...usedInDecisions({ comparisons, units }, interview),
    ...chosenQuotations(
      // Elsewhere, no screen shows them.
      interview.method === 'grounded_theory' ? categories : [],
      interview,
      nameOrArchived,
      toPhase('Open the categories', 'organise'),
    ),
    ...chosenQuotations(
      findingsSections,
      interview,
      titleOf,
      toPhase('Open the findings', 'write'),
    ),
    ...readingNotes(familiarisation, interview, 'read'),
    ...usedIf(names(others, interview.id), 'method analysis', {
      label: 'Open the analysis',
      address: 'studio',
    }),
  ]
}

/** Episodes about which nothing is written only link passages. */
const isEmptied = ({ context, voice, interpretation, episodes = [] }: NarrativeAccountRecord) =>
  isBlank([
    ...[context, voice, interpretation],
    ...episodes.map(({ when, interpretation }) => [when, interpretation]),
  ])

/** A comparison keeps an account that would go while something is written about the two. */
function usedInAccounts(
  { accounts = [], narrativeComparisons = [] }: Writing,
  { id }: DoomedInterview,
): InterviewUse[] {
  const own = accounts.filter(({ transcriptIds }) => transcriptIds.includes(id))
  const used = own.filter((account) => !account.archived || !isEmptied(account))
  const isAlone = ({ transcriptIds }: NarrativeAccountRecord) => transcriptIds.length === 1
  const going = own.filter(isAlone).map(({ id }) => id)
  const compared = narrativeComparisons.filter(
    ({ leftAccountId, rightAccountId, memo, question }) =>
      !isBlank([memo, question]) &&
      [leftAccountId, rightAccountId].some((accountId) => going.includes(accountId)),
  )
  const alone = used.filter(isAlone)
  const shared = used.filter((account) => !isAlone(account))
  return [
    ...usesNamed(
      'narrative accounts',
      alone,
      nameOrArchived,
      toAccount(alone[0], alone[0]?.interpretation),
      'until you empty and archive them',
    ),
    ...usesNamed(
      'accounts that draw on it and on others',
      shared,
      nameOrArchived,
      toAccount(shared[0]),
    ),
    ...usesNamed(
      'comparisons of its accounts',
      compared,
      comparisonName,
      toPhase('Open the comparison', `explore&comparison=${compared[0]?.id}`),
      'until you empty them',
    ),
  ]
}

/** An account is interpreted on a page of its own, where the rest of it doesn't stand. */
const toAccount = (account?: NarrativeAccountRecord, interpretation?: string) =>
  toPhase(
    'Open the account',
    `${isBlank(interpretation) ? 'organise' : 'explore'}&account=${account?.id}`,
  )

/** Those without a title are known by what is written in them. */
const comparisonName = ({ title, memo, question, archived }: AnyComparison) => {
  const name = [title, memo, question].find((text) => text?.trim()) ?? ''
  return nameOrArchived({ name, archived })
}

type AnyComparison = Pick<NarrativeComparisonRecord, 'memo' | 'question' | 'archived'> & {
  title?: string
}

function usedInDecisions(
  { comparisons = [], units = {} }: Writing,
  { id, extractIds }: DoomedInterview,
): InterviewUse[] {
  const compared = comparisons.filter(
    ({ leftId, rightId, transcriptIds = [], memo, question }) =>
      !isBlank([memo, question]) &&
      (transcriptIds.includes(id) || extractIds.has(leftId) || extractIds.has(rightId)),
  )
  // Where a unit was placed says no more than its codes, which keep the interview anyway.
  const noted = Object.entries(units).filter(
    ([unitId, { summary }]) => extractIds.has(unitId) && !isBlank(summary),
  )
  return [
    ...usesNamed(
      'comparisons of its passages',
      compared,
      comparisonName,
      toPhase('Open the comparisons', 'explore'),
      'until you empty them',
    ),
    ...usesNamed(
      'notes on its content units',
      noted,
      ([, { summary }]) => summary,
      toPhase('Open the units', 'explore'),
      'until you empty them',
    ),
  ]
}
