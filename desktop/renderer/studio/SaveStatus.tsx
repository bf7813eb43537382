import type { SaveState } from '../frame/saving/createSaveQueue'
import styles from './SaveStatus.module.css'
import shell from './WorkspaceShell.module.css'

const STATUS_TEXT: Record<SaveState, string> = {
  saved: 'Saved',
  saving: 'Saving…',
  error: 'Not saved',
}

export interface SaveStatusProps {
  /** How far the studio's own drafts are. */
  status: SaveState
  onRetry?: () => void
}

export const SaveStatus = ({ status, onRetry }: SaveStatusProps) => (
  <>
    <span role="status" data-state={status} className={styles.status}>
      {STATUS_TEXT[status]}
    </span>
    {status === 'error' && onRetry && (
      <button type="button" className={shell.tool} onClick={onRetry}>
        Retry
      </button>
    )}
  </>
)
