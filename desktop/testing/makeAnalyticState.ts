import type { AnalyticState } from '../shared/analyticState'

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
