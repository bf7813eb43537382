import { reflectingOn } from '../../../shared/records/diaryWording'
import { participantNameOf } from '../../../shared/speakers/participantName'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import { useAnnotations } from '../../study/useStored'
import type { ReflectionContext } from './ReflectionContext'
import { readingTitle } from './readingTitle'

interface PlaceOfWork {
  key: string
  /** The interview that is being read. */
  interviewId?: string
  /** Else the theme, category or account in hand. */
  inHand?: { id: string; name: string | undefined } | undefined
}

/** What a reflection is about that is written now. */
export function useReflectionOn(
  { id, transcripts }: ProjectDetail,
  { key, interviewId = '', inHand }: PlaceOfWork,
): ReflectionContext {
  const annotations = useAnnotations(id).value ?? []
  const context = { key, transcript_id: interviewId, links: [] }
  if (interviewId) {
    const interview = transcripts.find(({ id }) => id === interviewId)
    const participant = participantNameOf(interviewId, transcripts, annotations)
    return { ...context, title: readingTitle(participant, interview?.title ?? '') }
  }
  const title = reflectingOn(inHand?.name || 'my analysis')
  return { ...context, title, ...(inHand?.id && { about: inHand.id }) }
}
