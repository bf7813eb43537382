import { useStudySaveState } from '../../frame/saving/useSaveState'
import { HistoryButtons } from '../../studio/HistoryButtons'
import { SaveStatus } from '../../studio/SaveStatus'
import { retrySaves, runHistory } from '../runHistory'
import type { StudioDesk } from '../StudioDesk'
import styles from './ReadingPage.module.css'

/** What the studio's frame has at hand, while the page has the window to itself. */
export function FocusRow({ desk }: { desk: StudioDesk }) {
  const { id } = desk.project
  const status = useStudySaveState(id)
  return (
    <div className={styles.focusRow}>
      <SaveStatus status={status} onRetry={() => void retrySaves(desk)} />
      <HistoryButtons
        projectId={id}
        onUndo={() => void runHistory(desk, 'undo')}
        onRedo={() => void runHistory(desk, 'redo')}
      />
    </div>
  )
}
