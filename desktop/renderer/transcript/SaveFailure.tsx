import { useRef } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import tones from '../frame/controls/Notice.module.css'
import { useFocusReturn } from '../frame/dialogs/useFocusReturn'
import { friendlyError } from '../frame/errorWords'
import styles from './SaveFailure.module.css'
import { transcriptSaves } from './transcriptSaves'

interface SaveFailureProps {
  saveKey: string
  onRetry: () => void
}

/** Stays in view for as long as corrections can't be stored. */
export function SaveFailure({ saveKey, onRetry }: SaveFailureProps) {
  const notice = useRef<HTMLDivElement>(null)
  useFocusReturn(notice)

  function retry() {
    onRetry()
    void transcriptSaves.flush(saveKey)
  }

  return (
    <div ref={notice} className={`${tones.danger} ${styles.failure}`}>
      <strong>Not saved</strong>
      <p role="alert">
        {friendlyError(transcriptSaves.getError(saveKey))} Your corrections are retained.
      </p>
      <button type="button" className={buttons.button} onClick={retry}>
        Retry
      </button>
    </div>
  )
}
