import { useCallback } from 'react'
import { interviewInWords } from '../../shared/speakers/whoseInterview'
import { recordIn } from '../study/recordIn'
import { useProject } from '../study/useStored'

/** What the diary calls an interview: by who speaks in it, if that is known. */
export function useInterviewName(projectId: string): (transcriptId: string) => string {
  const interviews = useProject(projectId).value?.transcripts
  return useCallback(
    (transcriptId) => interviewInWords(recordIn(interviews, transcriptId)),
    [interviews],
  )
}
