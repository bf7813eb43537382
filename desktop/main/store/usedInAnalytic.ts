/*
 * Collects what in a study's analysis still needs an interview. The content is split by
 * destructuring: accounts and their comparisons, decisions on units, chosen quotations and reading
 * notes each get a check of their own, and what remains is searched for the interview. The results
 * are joined into one list, empty when nothing holds the interview. Comparisons count only while a
 * memo or question is written in them.
 */
import type {
  AnalyticState,
  NarrativeAccountRecord,
  NarrativeComparisonRecord,
} from '../../shared/analytic/analyticState'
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
  // Whatever has a check of its own must be taken out here; left in others, an emptied comparison
  // could still count through its transcriptIds.
  const { accounts, narrativeComparisons, comparisons, units, ...others } = rest
  return [
    ...usedInAccounts({ accounts, narrativeComparisons }, interview),
    ...usedInDecisions({ comparisons, units }, interview),
    ...chosenQuotations(
      categories,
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

const isEmptied = ({ context, voice, interpretation, episodes }: NarrativeAccountRecord) =>
  isBlank([context, voice, interpretation, episodes])

/** A comparison keeps an account that would go while something is written about the two. */
function usedInAccounts(
  { accounts = [], narrativeComparisons = [] }: Writing,
  { id }: DoomedInterview,
): InterviewUse[] {
  const own = accounts.filter(({ transcriptIds }) => transcriptIds.includes(id))
  // An account stops counting only when it is both archived and emptied; either alone is not
  // enough.
  const used = own.filter((account) => !account.archived || !isEmptied(account))
  // An array in a template string is joined with commas: ["a"] gives "a" and equals the id, ["a",
  // "b"] gives "a,b" and doesn't. So these are the accounts that draw on this interview alone.
  const going = own.filter(({ transcriptIds }) => `${transcriptIds}` === id).map(({ id }) => id)
  const compared = narrativeComparisons.filter(
    ({ leftAccountId, rightAccountId, memo, question }) =>
      !isBlank([memo, question]) &&
      [leftAccountId, rightAccountId].some((accountId) => going.includes(accountId)),
  )
  return [
    ...usesNamed(
      'narrative accounts',
      used,
      nameOrArchived,
      toPhase('Open the accounts', 'organise'),
      'until emptied and archived',
    ),
    ...usesNamed(
      'comparisons of its accounts',
      compared,
      comparisonName,
      toPhase('Open the comparison', `explore&comparison=${compared[0]?.id}`),
      'until emptied',
    ),
  ]
}

/** Those without a title are known by what is written in them. */
const comparisonName = ({ title, memo, question, archived }: AnyComparison) => {
  // A title of mere spaces is passed over: with the title "  " and the memo "Pace differs", the
  // name is "Pace differs".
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
  // A comparison can point to the interview itself or only to one of its passages, on either side.
  const compared = comparisons.filter(
    ({ leftId, rightId, transcriptIds = [], memo, question }) =>
      !isBlank([memo, question]) &&
      (transcriptIds.includes(id) || extractIds.has(leftId) || extractIds.has(rightId)),
  )
  // Units are keyed by the id of their extract. One that is merely excluded, with no category or
  // summary, still counts as decided.
  const isDecided = Object.entries(units).some(
    ([unitId, { categoryIds, summary, excluded }]) =>
      extractIds.has(unitId) && !isBlank([categoryIds, summary, excluded]),
  )
  const toUnits = toPhase('Open the units', 'explore')
  return [
    ...usesNamed(
      'comparisons of its passages',
      compared,
      comparisonName,
      toPhase('Open the comparisons', 'explore'),
      'until emptied',
    ),
    ...usedIf(isDecided, 'decisions on its content units (until emptied)', toUnits),
  ]
}
