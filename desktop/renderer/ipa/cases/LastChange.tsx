import buttons from '../../frame/controls/buttons.module.css'
import text from '../../frame/controls/text.module.css'
import styles from './LastChange.module.css'
import type { GroupChanges } from './useGroupChanges'

interface LastChangeProps {
  changes: GroupChanges
  /** What the way back is called. */
  undoLabel: string
  /** What stands in its place until something was done: what is below keeps still then. */
  hint: string
}

/** What was done last. */
export const LastChange = ({ changes, undoLabel, hint }: LastChangeProps) => (
  <div className={styles.line}>
    {!changes.notice && <p className={text.quiet}>{hint}</p>}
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
  </div>
)
