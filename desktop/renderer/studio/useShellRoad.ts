import type { HistoryProps } from './HistoryButtons'
import type { SaveStatusProps } from './SaveStatus'
import type { StudioMessages } from './StudioMessages'
import { useUndoKeys } from './useUndoKeys'
import type { StudioRoad } from './useWorkspace'
import type { Revised } from './WorkspaceController'

/**
 * What the studio's frame shows of its road: how far the saving is, undo and redo with their keys, and what there is
 * to tell. A studio that does more when it undoes hands in its own steps.
 */
export function useShellRoad<State extends Revised>(
  road: StudioRoad<State>,
  { undo, redo }: { undo: () => void; redo: () => void } = road,
): SaveStatusProps & HistoryProps & StudioMessages {
  useUndoKeys(undo, redo)
  return {
    status: road.status,
    onRetry: road.retry,
    onUndo: undo,
    onRedo: redo,
    error: road.error,
    notice: road.notice?.text,
    noticeAction: road.notice?.action,
    onDismissNotice: road.dismiss,
  }
}
