import type { HistoryList, HistoryNextLabels, HistoryStep } from '../../shared/study/projectHistory'
import { operation } from '../operation'

export const history = {
  list: operation<[projectId: string], HistoryList>('project'),
  next: operation<[projectId: string], HistoryNextLabels>('project'),
  /** Null when there is no step to take, or when the next one isn't the one that is named. */
  undo: operation<[projectId: string, stepId?: string], HistoryStep | null>(
    'project',
    'optionalText',
  ),
  redo: operation<[projectId: string, stepId?: string], HistoryStep | null>(
    'project',
    'optionalText',
  ),
}
