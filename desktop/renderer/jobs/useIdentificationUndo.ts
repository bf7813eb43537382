import { useEffect, useState } from 'react'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'
import { undoesIdentification } from '../speakers/undoesIdentification'

/** Takes a finished speaker identification back, for as long as nothing has been changed since. */
export function useIdentificationUndo(
  projectId: string,
  /** The interview whose speakers were identified; none while that isn't so. */
  transcriptId: string | undefined,
  onError: (sentence: string) => void,
) {
  const [offered, setOffered] = useState(false)
  const [undone, setUndone] = useState(false)

  useEffect(() => {
    let shown = true
    if (!transcriptId) return
    api.history.next(projectId).then(
      (next) => shown && setOffered(undoesIdentification(next, transcriptId)),
      () => undefined,
    )
    return () => {
      shown = false
    }
  }, [projectId, transcriptId])

  async function undo() {
    // Withdrawn at once: a second press would take back the change before this one.
    setOffered(false)
    try {
      if (!undoesIdentification(await api.history.next(projectId), transcriptId)) return
      await api.history.undo(projectId)
      setUndone(true)
    } catch (failure) {
      setOffered(true)
      onError(friendlyError(failure))
    }
  }
  return { offered, undone, undo }
}
