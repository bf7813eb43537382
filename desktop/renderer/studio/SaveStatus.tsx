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
    <span
      role="status"
      // Said aloud at each change, "Saving…" and "Saved" would speak over whoever writes.
      aria-live={status === 'error' ? 'polite' : 'off'}
      data-state={status}
      className={styles.status}
    >
      {STATUS_TEXT[status]}
    </span>
    {status === 'error' && onRetry && (
      <button type="button" className={shell.tool} onClick={onRetry}>
        Retry
      </button>
    )}
  </>
)
