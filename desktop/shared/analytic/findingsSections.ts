import {
  type AnalyticMethod,
  type AnalyticState,
  EMPTY_ANALYTIC,
  type FindingsSection,
} from './analyticState'

type Written = Pick<AnalyticState, 'method' | 'findingsSections'>

const sectionsOf = (method: AnalyticMethod) => (state: Written) =>
  (state.method === method && state.findingsSections) || []

export const groundedSections = sectionsOf('grounded_theory')
export const narrativeSections = sectionsOf('narrative')
export const contentSections = sectionsOf('content_analysis')

export const newGroundedFinding = (id: string): FindingsSection => ({
  ...emptySection(id),
  categoryIds: [],
  relationIds: [],
})

export const newNarrativeFinding = (id: string): FindingsSection => ({
  ...emptySection(id),
  accountIds: [],
  episodeIds: [],
})

const emptySection = (id: string): FindingsSection => ({
  id,
  ...EMPTY_ANALYTIC['findingsSections.*'],
})
