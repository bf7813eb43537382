import { useCallback } from 'react'
import { participantNameOf } from '../../shared/speakers/participantName'
import { useAnnotations, useProject } from '../study/useStored'

/** What the diary calls an interview: by who speaks in it, if that is known. */
export function useInterviewName(projectId: string): (transcriptId: string) => string {
  const interviews = useProject(projectId).value?.transcripts
  const annotations = useAnnotations(projectId).value
  return useCallback(
    (transcriptId) => {
      if (!interviews) return 'Interview'
      const name = participantNameOf(transcriptId, interviews, annotations ?? [])
      if (name) return `${name}’s interview`
      return interviews.find(({ id }) => id === transcriptId)?.title || 'Interview'
    },
    [interviews, annotations],
  )
}
