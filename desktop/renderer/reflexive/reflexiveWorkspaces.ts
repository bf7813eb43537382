import { ARRANGE_THEMES_LABEL } from '../../shared/reflexive/reflexiveState'
import { api } from '../frame/api'
import { createWorkspaces } from '../studio/createWorkspaces'

export const reflexiveWorkspaces = createWorkspaces({
  read: (projectId) => api.reflexive.read(projectId),
  save: (projectId, expected, state, label, coalesce) =>
    api.reflexive.save(projectId, expected, state, label, coalesce),
  defaultLabel: 'Write theme interpretation',
  arrangeLabel: ARRANGE_THEMES_LABEL,
  exportRefusal: 'Save the pending analysis draft before exporting.',
})
