import buttons from '../frame/controls/buttons.module.css'
import notice from '../frame/controls/Notice.module.css'
import { friendlyError } from '../frame/errorWords'
import { transcriptSaves } from '../frame/saving/transcriptSaves'
import styles from './SaveFailure.module.css'

/** Stays in view for as long as corrections can't be stored. */
export const SaveFailure = ({ saveKey }: { saveKey: string }) => (
  <div className={`${notice.danger} ${styles.failure}`}>
    <strong>Not saved</strong>
    <p role="alert">
      {friendlyError(transcriptSaves.getError(saveKey))} Your corrections are retained.
    </p>
    <button type="button" className={buttons.button} onClick={() => transcriptSaves.flush(saveKey)}>
      Retry
    </button>
  </div>
)
