import { type AnalyticState, ARRANGE_MAP_LABEL } from '../../shared/analytic/analyticState'
import { api } from '../frame/api'
import { createWorkspaces } from '../studio/createWorkspaces'

/** The studies of grounded theory, narrative analysis and content analysis. */
export const analyticWorkspaces = createWorkspaces({
  read: (projectId) => api.analytic.read(projectId),
  save: async (projectId, expected, state, label, coalesce) => {
    refuseUnnamed(state)
    return api.analytic.save(projectId, expected, state, label, coalesce)
  },
  reviewUnit: (projectId, expected, state, unitId) =>
    api.analytic.reviewUnit(projectId, expected, state, unitId),
  defaultLabel: 'Write method analysis',
  arrangeLabel: ARRANGE_MAP_LABEL,
  exportRefusal: 'Save the pending method draft before exporting.',
})

/** A name that was deleted holds back all that is typed after it: so this says which. */
function refuseUnnamed({ categories, accounts }: AnalyticState): void {
  const kinds = {
    category: categories,
    account: accounts,
    episode: accounts.flatMap(({ episodes }) => episodes),
  }
  for (const [kind, records] of Object.entries(kinds)) {
    if (records.every(({ name }) => name.trim())) continue
    throw new Error(`Give the ${kind} without a name one. Your writing is kept, and saved with it.`)
  }
}
