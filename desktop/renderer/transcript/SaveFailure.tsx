/*
 * Shows the error kept for one save key, with a button to try again. Retry calls the owner first
 * and then flushes the saves under the same key, so anything the owner prepares in onRetry comes
 * before the flush. Nothing here hides the notice: it stays until the owner stops rendering it.
 */
import { useRef } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import { useFocusReturn } from '../frame/dialogs/useFocusReturn'
import { friendlyError } from '../frame/errorWords'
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
    <div ref={notice}>
      <Failure
        what="Not saved"
        error={friendlyError(transcriptSaves.getError(saveKey))}
        safe="Your corrections are retained."
        action={
          <button type="button" className={buttons.button} onClick={retry}>
            Retry
          </button>
        }
      />
    </div>
  )
}
