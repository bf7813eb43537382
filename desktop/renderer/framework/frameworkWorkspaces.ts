import { ARRANGE_TREE_LABEL } from '../../shared/framework/frameworkState'
import { api } from '../frame/api'
import { createWorkspaces } from '../studio/createWorkspaces'
import { refuseUnnamed } from '../studio/refuseUnnamed'

export const frameworkWorkspaces = createWorkspaces({
  read: (projectId) => api.framework.read(projectId),
  save: async (projectId, expected, state, label, coalesce) => {
    refuseUnnamed({ category: state.categories })
    return api.framework.save(projectId, expected, state, label, coalesce)
  },
  defaultLabel: 'Write framework analysis',
  exportRefusal: 'Save the pending framework draft before exporting.',
  arrangeLabel: ARRANGE_TREE_LABEL,
})
