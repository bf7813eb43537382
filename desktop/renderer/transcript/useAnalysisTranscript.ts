import { useEffect, useState } from 'react'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { friendlyError } from '../frame/errorWords'
import type { Stored } from '../study/StoredCopies'
import { useTranscript } from '../study/useStored'
import { storeCorrections } from './loadAnalysisTranscript'

/**
 * An interview as it is stored, with every correction in it, for as long as it is shown: whatever changes it, such as
 * an undo, changes it here.
 */
export function useAnalysisTranscript(
  projectId: string,
  transcriptId: string,
): Stored<TranscriptDocument> {
  const [round, setRound] = useState(0)
  const visit = `${projectId}:${transcriptId}:${round}`
  const [corrected, setCorrected] = useState<{ visit: string; error?: string }>()
  useEffect(() => {
    let isShown = true
    storeCorrections(projectId, transcriptId).then(
      () => isShown && setCorrected({ visit }),
      (failure) => isShown && setCorrected({ visit, error: friendlyError(failure) }),
    )
    return () => {
      isShown = false
    }
  }, [projectId, transcriptId, visit])
  // Another interview's say nothing about this one: it would be shown, taken away, and shown again.
  const corrections = corrected?.visit === visit ? corrected : undefined
  const areStored = corrections && corrections.error === undefined
  const stored = useTranscript(areStored ? projectId : undefined, transcriptId)
  if (corrections?.error === undefined) return stored
  return { error: corrections.error, reload: async () => setRound(round + 1) }
}
