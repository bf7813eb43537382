/*
 * Finds a name to show for an interview from two sources, its own title and the pseudonym in its
 * extracts; the two functions differ in which they ask first.
 */
import type { Annotation } from '../../shared/coding/annotations'
import { interviewTitle } from '../../shared/study/interviewTitle'
import type { TranscriptMeta } from '../../shared/study/projectRecords'

type Interviews = readonly Pick<TranscriptMeta, 'id' | 'title'>[]
export type NamingExtracts = readonly Pick<Annotation, 'transcript_id' | 'participant_pseudonym'>[]

/** Who speaks in an interview, as its extracts say it, or else its title. */
export function participantOf(
  interviewId: string,
  interviews: Interviews,
  extracts: NamingExtracts,
): string {
  // An extract with an empty pseudonym is passed over, so a later one can still name the speaker.
  const named = extracts.find(
    ({ transcript_id, participant_pseudonym }) =>
      transcript_id === interviewId && participant_pseudonym,
  )
  if (named) return named.participant_pseudonym
  // An interview that isn't in the list gives an empty text, not an error.
  return interviews.find(({ id }) => id === interviewId)?.title ?? ''
}

/** What the studios call an interview. */
export const interviewLabel = (
  interviewId: string,
  interviews: Interviews,
  extracts: NamingExtracts,
): string =>
  interviews.find(({ id }) => id === interviewId)?.title ||
  interviewTitle(participantOf(interviewId, interviews, extracts))
