import { newAnalyticCategory } from '../shared/analytic/analyticCategories'
import {
  type AnalyticCategory,
  type AnalyticState,
  EMPTY_ANALYTIC,
  type GroundedComparisonRecord,
  type NarrativeAccountRecord,
  type NarrativeComparisonRecord,
  type NarrativeEpisode,
} from '../shared/analytic/analyticState'

/** A workspace in which nothing has been done yet, with what the test is about laid over it. */
export const makeAnalyticState = (fields: Partial<AnalyticState>): AnalyticState => ({
  version: 1,
  revision: 'empty',
  method: 'grounded_theory',
  ...EMPTY_ANALYTIC[''],
  ...fields,
})

/** Named after its id, and so are accounts. */
export const makeAnalyticCategory = (
  id: string,
  fields: Partial<AnalyticCategory> = {},
): AnalyticCategory => ({ ...newAnalyticCategory(id, id), ...fields })

/** Compares two extracts. */
export const makeGroundedComparison = (
  fields: Partial<GroundedComparisonRecord> = {},
): GroundedComparisonRecord => ({
  id: 'comparison',
  ...EMPTY_ANALYTIC['comparisons.*'],
  leftId: 'left',
  rightId: 'right',
  ...fields,
})

export const makeEpisode = (fields: Partial<NarrativeEpisode> = {}): NarrativeEpisode => ({
  id: 'episode',
  ...EMPTY_ANALYTIC['accounts.*.episodes.*'],
  name: 'Leaving',
  ...fields,
})

export const makeAccount = (
  id: string,
  fields: Partial<NarrativeAccountRecord> = {},
): NarrativeAccountRecord => ({
  id,
  ...EMPTY_ANALYTIC['accounts.*'],
  name: id,
  transcriptIds: ['Ann'],
  ...fields,
})

/** Compares the accounts "one" and "two". */
export const makeAccountComparison = (
  fields: Partial<NarrativeComparisonRecord> = {},
): NarrativeComparisonRecord => ({
  id: 'comparison',
  ...EMPTY_ANALYTIC['narrativeComparisons.*'],
  leftAccountId: 'one',
  rightAccountId: 'two',
  ...fields,
})
