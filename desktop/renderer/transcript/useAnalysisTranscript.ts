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
  const [corrections, setCorrections] = useState<{ error?: string }>()
  // biome-ignore lint/correctness/useExhaustiveDependencies: another round tries again.
  useEffect(() => {
    let isShown = true
    storeCorrections(projectId, transcriptId).then(
      () => isShown && setCorrections({}),
      (failure) => isShown && setCorrections({ error: friendlyError(failure) }),
    )
    return () => {
      isShown = false
      setCorrections(undefined)
    }
  }, [projectId, transcriptId, round])
  const areStored = corrections && corrections.error === undefined
  const stored = useTranscript(areStored ? projectId : undefined, transcriptId)
  if (corrections?.error === undefined) return stored
  return { error: corrections.error, reload: async () => setRound(round + 1) }
}
