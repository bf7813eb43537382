import buttons from '../../frame/controls/buttons.module.css'
import { Failure } from '../../frame/controls/Failure'
import text from '../../frame/controls/text.module.css'
import styles from './LastChange.module.css'
import type { GroupChanges } from './useGroupChanges'

interface LastChangeProps {
  changes: GroupChanges
  /** What the way back is called. */
  undoLabel: string
}

/** What was done last, or why it could not be. */
export const LastChange = ({ changes, undoLabel }: LastChangeProps) => (
  <>
    <Failure error={changes.error} />
    <div role="status" className={styles.done}>
      {changes.notice && (
        <span title={changes.notice} className={text.twoLines}>
          {changes.notice}
        </span>
      )}
      {changes.undo && (
        <button
          type="button"
          disabled={changes.isBusy}
          className={buttons.quiet}
          onClick={() => void changes.undo?.()}
        >
          {undoLabel}
        </button>
      )}
    </div>
  </>
)
