import type {
  FrameworkCategory,
  FrameworkComparison,
  FrameworkFinding,
  FrameworkState,
} from '../shared/framework/frameworkState'

/** A framework without categories, with what the test is about laid over it. */
export const makeFrameworkState = (fields: Partial<FrameworkState> = {}): FrameworkState => ({
  version: 1,
  revision: 'some',
  categories: [],
  cells: {},
  familiarisation: {},
  findings: '',
  ...fields,
})

export const makeFrameworkCategory = (
  fields: Partial<FrameworkCategory> = {},
): FrameworkCategory => ({
  id: 'category',
  name: 'Waiting',
  definition: '',
  comparison: '',
  codeIds: [],
  ...fields,
})

export const makeFrameworkComparison = (
  fields: Partial<FrameworkComparison> = {},
): FrameworkComparison => ({
  id: 'comparison',
  title: '',
  memo: '',
  caseIds: [],
  categoryIds: [],
  ...fields,
})

export const makeFrameworkFinding = (fields: Partial<FrameworkFinding> = {}): FrameworkFinding => ({
  id: 'finding',
  title: '',
  text: '',
  limitations: '',
  categoryIds: [],
  comparisonIds: [],
  evidenceIds: [],
  cellLinks: [],
  ...fields,
})
