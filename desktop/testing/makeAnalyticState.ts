import { newAnalyticCategory } from '../shared/analytic/analyticCategories'
import type {
  AnalyticCategory,
  AnalyticState,
  GroundedComparisonRecord,
  NarrativeAccountRecord,
  NarrativeComparisonRecord,
  NarrativeEpisode,
} from '../shared/analytic/analyticState'

/** A workspace in which nothing has been done yet, with what the test is about laid over it. */
export const makeAnalyticState = (fields: Partial<AnalyticState>): AnalyticState => ({
  version: 1,
  revision: 'empty',
  method: 'grounded_theory',
  orientation: { approach: '', unit: '', context: '' },
  familiarisation: {},
  categories: [],
  comparisons: [],
  relations: [],
  accounts: [],
  units: {},
  sampling: '',
  findings: '',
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
  leftId: 'left',
  rightId: 'right',
  categoryId: '',
  memo: '',
  question: '',
  ...fields,
})

export const makeEpisode = (fields: Partial<NarrativeEpisode> = {}): NarrativeEpisode => ({
  id: 'episode',
  name: 'Leaving',
  when: '',
  interpretation: '',
  evidenceIds: [],
  ...fields,
})

export const makeAccount = (
  id: string,
  fields: Partial<NarrativeAccountRecord> = {},
): NarrativeAccountRecord => ({
  id,
  name: id,
  context: '',
  voice: '',
  interpretation: '',
  transcriptIds: ['Ann'],
  episodes: [],
  ...fields,
})

/** Compares the accounts "one" and "two". */
export const makeAccountComparison = (
  fields: Partial<NarrativeComparisonRecord> = {},
): NarrativeComparisonRecord => ({
  id: 'comparison',
  leftAccountId: 'one',
  rightAccountId: 'two',
  title: '',
  memo: '',
  question: '',
  ...fields,
})
