/*
 * Shows the name of a written file with buttons to open it or show its folder, and passes any
 * failure to the parent, which keeps the sentence.
 */
import { api } from '../frame/api'
import buttons from '../frame/controls/buttons.module.css'
import { friendlyError } from '../frame/errorWords'
import styles from './SavedAs.module.css'

interface SavedAsProps {
  /** Of the file or folder, on any system. */
  path: string
  onError: (sentence: string) => void
}

/** Names a new file, and leads to it. */
export function SavedAs({ path, onError }: SavedAsProps) {
  // Takes a request that is already under way, as the call is made in the click handler. The
  // earlier sentence is emptied first; a rejection puts a new one in its place.
  function show(request: Promise<unknown>) {
    onError('')
    request.catch((failure) => onError(friendlyError(failure)))
  }
  return (
    <div className={styles.saved}>
      <p role="status">
        Saved as{' '}
        <strong title={path} dir="auto">
          {path.split(/[\\/]/).at(-1)}
        </strong>
      </p>
      <span>
        <button
          type="button"
          className={buttons.quiet}
          onClick={() => show(api.app.openPath(path))}
        >
          Open
        </button>
        <button
          type="button"
          className={buttons.quiet}
          onClick={() => show(api.app.revealPath(path))}
        >
          Show in Finder
        </button>
      </span>
    </div>
  )
}
