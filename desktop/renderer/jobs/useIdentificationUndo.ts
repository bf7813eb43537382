import { useEffect, useState } from 'react'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'
import { undoesIdentification } from '../speakers/undoesIdentification'
import { CHANGED_SINCE, undoOrRedo } from '../studio/undoOrRedo'

/** Takes a finished speaker identification back, for as long as nothing has been changed since. */
export function useIdentificationUndo(
  projectId: string,
  /** The interview whose speakers were identified; none while that isn't so. */
  transcriptId: string | undefined,
  onError: (sentence: string) => void,
) {
  /** The step that can be taken back. */
  const [step, setStep] = useState<string>()
  const [undone, setUndone] = useState(false)

  useEffect(() => {
    let shown = true
    if (!transcriptId) return
    api.history.next(projectId).then(
      (next) =>
        shown && setStep(undoesIdentification(next, transcriptId) ? next.undoId : undefined),
      () => undefined,
    )
    return () => {
      shown = false
    }
  }, [projectId, transcriptId])

  async function undo() {
    setStep(undefined)
    try {
      if (await undoOrRedo(projectId, 'undo', { stepId: step })) setUndone(true)
      else onError(CHANGED_SINCE)
    } catch (failure) {
      setStep(step)
      onError(friendlyError(failure))
    }
  }
  return { offered: step !== undefined, undone, undo }
}
