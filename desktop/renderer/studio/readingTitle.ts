import type { Annotation } from '../../shared/coding/annotations'
import { participantNameOf } from '../../shared/speakers/participantName'
import type { ProjectDetail } from '../../shared/study/projectRecords'

/** What the researcher reflects on while reading an interview. */
export const readingTitle = (participant: string, interview: string): string => {
  if (participant) return `Reflecting on ${participant}’s interview`
  return interview ? `Reflecting on ${interview}` : 'Reflecting on this interview'
}

/** The interview that is being read or, with an empty id, the category or account in hand. */
export function reflectingOn(
  { transcripts }: Pick<ProjectDetail, 'transcripts'>,
  interviewId: string,
  inHand: string | undefined,
  annotations: readonly Annotation[],
): string {
  if (interviewId) {
    const title = transcripts.find(({ id }) => id === interviewId)?.title ?? ''
    return readingTitle(participantNameOf(interviewId, transcripts, annotations), title)
  }
  return inHand ? `Reflecting on ${inHand}` : 'Reflecting on my analysis'
}
