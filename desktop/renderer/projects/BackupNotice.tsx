import { api } from '../frame/api'
import { Notice } from '../frame/controls/Notice'
import styles from './BackupNotice.module.css'

interface BackupNoticeProps {
  path: string
  onDismiss: () => void
}

export const BackupNotice = ({ path, onDismiss }: BackupNoticeProps) => (
  <Notice tone="ok">
    <div className={styles.notice}>
      <p>
        Backup saved as <strong>{path.split(/[\\/]/).at(-1)}</strong>. The list of pseudonyms is not
        in it.
      </p>
      <button type="button" onClick={() => api.app.revealPath(path).catch(() => undefined)}>
        Show in Finder
      </button>
      <button type="button" aria-label="Dismiss" onClick={onDismiss}>
        ×
      </button>
    </div>
  </Notice>
)
