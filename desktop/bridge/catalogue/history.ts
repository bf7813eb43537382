import type { HistoryList, HistoryNextLabels, HistoryStep } from '../../shared/study/projectHistory'
import { operation } from '../operation'

export const history = {
  list: operation<[projectId: string], HistoryList>('project'),
  next: operation<[projectId: string], HistoryNextLabels>('project'),
  undo: operation<[projectId: string], HistoryStep | null>('project'),
  redo: operation<[projectId: string], HistoryStep | null>('project'),
}
