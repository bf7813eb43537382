/*
 * Connects the shared workspace machinery to the analytic api, with the labels and refusal text
 * these studies use.
 */
import { ARRANGE_MAP_LABEL } from '../../shared/analytic/analyticState'
import { api } from '../frame/api'
import { createWorkspaces } from '../studio/createWorkspaces'
import { refuseUnnamed } from '../studio/refuseUnnamed'

/** The studies of grounded theory, narrative analysis and content analysis. */
export const analyticWorkspaces = createWorkspaces({
  read: (projectId) => api.analytic.read(projectId),
  // Names are checked before the api is called, so if refuseUnnamed throws, the save rejects and
  // nothing is sent.
  save: async (projectId, expected, state, label, coalesce) => {
    const { categories, accounts } = state
    // Episodes sit inside their accounts, so they are flattened into one list to be checked beside
    // the other two.
    const episodes = accounts.flatMap((account) => account.episodes)
    refuseUnnamed({ category: categories, account: accounts, episode: episodes })
    return api.analytic.save(projectId, expected, state, label, coalesce)
  },
  reviewUnit: (projectId, expected, state, unitId) =>
    api.analytic.reviewUnit(projectId, expected, state, unitId),
  defaultLabel: 'Write method analysis',
  arrangeLabel: ARRANGE_MAP_LABEL,
  exportRefusal: 'Save the pending method draft before exporting.',
})
