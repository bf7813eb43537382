import { useEffect, useEffectEvent, useState } from 'react'
import type { PseudonymPreview } from '../../shared/pseudonyms/pseudonymPreview'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'
import { saveCorrections } from './saveCorrections'
import type { NamedStudy } from './usePseudonyms'

/** What the list would change in an interview, asked for again whenever the study was read again. */
export function usePreview(
  projectId: string,
  interviewId: string | undefined,
  study: NamedStudy | undefined,
  onError: (sentence: string) => void,
): PseudonymPreview | undefined {
  const [preview, setPreview] = useState<PseudonymPreview>()
  const fail = useEffectEvent((failure: unknown) => onError(friendlyError(failure)))

  // biome-ignore lint/correctness/useExhaustiveDependencies: the study says which list and which words.
  useEffect(() => {
    if (!interviewId) return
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
  }, [projectId, interviewId, study])

  return preview?.transcript_id === interviewId ? preview : undefined
}
