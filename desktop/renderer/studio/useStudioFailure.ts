import { useCallback, useRef, useState } from 'react'
import { friendlyError } from '../frame/errorWords'
import { errorOfProject } from '../frame/saving/unsavedWork'

/** What went wrong in a studio. Why words can't be saved is told for as long as they wait, and no longer. */
export function useStudioFailure(projectId: string, errorOfDraft: () => unknown) {
  const [failed, setFailed] = useState('')
  /** Something needed the whole study saved and could not have it; with what to say about that. */
  const [heldUp, setHeldUp] = useState<string>()
  const reason = useRef('')
  const fail = useCallback(
    (failure: unknown, intro = '') => {
      const isWaiting = failure === errorOfProject(projectId)
      setFailed(isWaiting ? '' : friendlyError(failure))
      setHeldUp(isWaiting ? intro : undefined)
      // The studio tells only the first of several that wait.
      const isOfWords = isWaiting || failure === errorOfDraft()
      reason.current = `${isOfWords ? intro : ''} ${friendlyError(failure)}`.trim()
    },
    [projectId, errorOfDraft],
  )
  const unsaved = heldUp === undefined ? errorOfDraft() : errorOfProject(projectId)
  const waiting = unsaved === undefined ? '' : `${heldUp ?? ''} ${friendlyError(unsaved)}`.trim()
  const lastReason = useCallback(() => reason.current, [])
  return { error: failed || waiting, fail, setFailed, setHeldUp, lastReason }
}
