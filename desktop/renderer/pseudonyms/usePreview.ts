import { useEffect, useEffectEvent, useState } from 'react'
import type { PseudonymPreview } from '../../shared/pseudonyms/pseudonymPreview'
import type { PseudonymEntry, TranscriptMeta } from '../../shared/study/projectRecords'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'
import { saveCorrections } from './saveCorrections'

/** What the list would change in an interview, asked for again whenever one of them has changed. */
export function usePreview(
  projectId: string,
  interview: TranscriptMeta | undefined,
  names: readonly PseudonymEntry[] | undefined,
  /** How often the interview was chosen once more, as after a failure. */
  asked: number,
  onError: (sentence: string) => void,
): PseudonymPreview | undefined {
  const interviewId = interview?.id
  const [preview, setPreview] = useState<PseudonymPreview>()
  const fail = useEffectEvent((failure: unknown) => onError(friendlyError(failure)))

  // biome-ignore lint/correctness/useExhaustiveDependencies: the interview says when its words were changed.
  useEffect(() => {
    if (!interviewId || !names) return
    // Of two answers on their way, only the one to the last question counts.
    let isLate = false
    saveCorrections(projectId, interviewId)
      .then(() => api.pseudonym.preview(projectId, interviewId))
      .then(
        (answer) => isLate || setPreview(answer),
        (failure) => isLate || fail(failure),
      )
    return () => {
      isLate = true
    }
  }, [projectId, interview, names, asked])

  return preview?.transcript_id === interviewId ? preview : undefined
}
