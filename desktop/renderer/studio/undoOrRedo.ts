import type { HistoryStep } from '../../shared/study/projectHistory'
import { api } from '../frame/api'
import { changeStoredStudy } from './createWorkspaces'

export type Restoring = 'undo' | 'redo'

/** Null when there was no step to take. */
type Restore = () => Promise<HistoryStep | null>

interface RestoreOptions {
  /** The only step that may be taken: nothing is done when another one is the next. */
  stepId?: string
  /** Does the work once all that was typed is stored, with what has to come right before or after it. */
  around?: (restore: Restore) => ReturnType<Restore>
}

/** Said when the step that was to be undone isn't the next one any more. */
export const CHANGED_SINCE =
  'Something else has changed since, so this can no longer be undone from here.'

/**
 * Undoes the last change of a study, or does it again, for all but the transcript editor, which has steps of its own. What
 * was typed is stored first and may be that change; what is typed meanwhile comes after it.
 */
export const undoOrRedo = (
  projectId: string,
  what: Restoring,
  { stepId, around = (restore) => restore() }: RestoreOptions = {},
): ReturnType<Restore> =>
  changeStoredStudy(projectId, () => around(() => api.history[what](projectId, stepId)))
