/*
 * Tells that a backup was saved and offers to show the file or to dismiss the notice. Words that
 * the backup lacks turn the tone into a warning and add the reason.
 */
import { api } from '../frame/api'
import { Notice } from '../frame/controls/Notice'
import { friendlyError } from '../frame/errorWords'
import styles from './BackupNotice.module.css'

interface BackupNoticeProps {
  path: string
  /** Why it lacks words that are still waiting to be saved. */
  lacking: string | undefined
  onDismiss: () => void
  onError: (sentence: string) => void
}

/**
 * The path is split at both kinds of slash, so a Windows path also ends in its bare file name.
 */
export const BackupNotice = ({ path, lacking, onDismiss, onError }: BackupNoticeProps) => (
  <Notice tone={lacking ? 'warn' : 'ok'}>
    <div className={styles.notice}>
      <p>
        Backup saved as <strong>{path.split(/[\\/]/).at(-1)}</strong>. The list of pseudonyms is not
        in it.
        {lacking && ` Some words are not in it either, as they are not saved yet. ${lacking}`}
      </p>
      <button
        type="button"
        onClick={() => {
          // An empty sentence goes out first, so that an old error doesn't outlast a new attempt.
          onError('')
          api.app.revealPath(path).catch((failure) => onError(friendlyError(failure)))
        }}
      >
        Show in Finder
      </button>
      <button type="button" aria-label="Dismiss" onClick={onDismiss}>
        ×
      </button>
    </div>
  </Notice>
)
