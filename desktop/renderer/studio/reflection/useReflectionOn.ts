import { reflectingOn } from '../../../shared/records/diaryWording'
import { interviewInWords } from '../../../shared/speakers/whoseInterview'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import type { ReflectionContext } from './ReflectionContext'

interface PlaceOfWork {
  key: string
  /** The interview that is being read. */
  interviewId?: string
  /** Else the theme, category or account in hand. */
  inHand?: { id: string; name: string | undefined } | undefined
}

/** What a reflection is about that is written now. */
export function useReflectionOn(
  { transcripts }: ProjectDetail,
  { key, interviewId = '', inHand }: PlaceOfWork,
): ReflectionContext {
  const context = { key, transcript_id: interviewId, links: [] }
  if (interviewId) {
    const interview = transcripts.find(({ id }) => id === interviewId)
    return { ...context, title: reflectingOn(interviewInWords(interview)) }
  }
  const title = reflectingOn(inHand?.name || 'my analysis')
  return { ...context, title, ...(inHand?.id && { about: inHand.id }) }
}
