import type { history } from '../../bridge/catalogue/history'
import { withThemeDrafts } from '../analysis/ipa/withThemeDrafts'
import type { Handlers } from '../requests/handlers'
import { listHistory, nextChanges, redo, undo } from '../store/history'
import { withHistory } from '../store/removeForGood'
import { resyncAfterHistory } from '../transcript/resyncAfterHistory'

export const historyRequests: Handlers<typeof history> = {
  list: (_request, projectId) => withHistory(projectId, () => listHistory(projectId)),
  next: (_request, projectId) => withHistory(projectId, () => nextChanges(projectId)),
  undo: (_request, projectId, stepId) =>
    withHistory(projectId, () => {
      const step = withThemeDrafts(projectId, () => undo(projectId, stepId))
      resyncAfterHistory(projectId, step, 'undo')
      return step
    }),
  redo: (_request, projectId, stepId) =>
    withHistory(projectId, () => {
      const step = withThemeDrafts(projectId, () => redo(projectId, stepId))
      resyncAfterHistory(projectId, step, 'redo')
      return step
    }),
}
