import type { history } from '../../bridge/catalogue/history'
import type { Handlers } from '../app/handlers'
import { listHistory, nextChanges, redo, undo } from '../store/history'
import { resyncAfterHistory } from '../transcript/resyncAfterHistory'

export const historyRequests: Handlers<typeof history> = {
  list: (_request, projectId) => listHistory(projectId),
  next: (_request, projectId) => nextChanges(projectId),
  undo(_request, projectId) {
    const step = undo(projectId)
    resyncAfterHistory(projectId, step, 'undo')
    return step
  },
  redo(_request, projectId) {
    const step = redo(projectId)
    resyncAfterHistory(projectId, step, 'redo')
    return step
  },
}
