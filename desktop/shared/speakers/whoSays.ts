import type { NamedInterview } from '../study/projectRecords'
import { isParticipantLabel, isStandInName } from './isStandInName'
import { readableSpeaker } from './readableSpeaker'
import { whoseInterview } from './whoseInterview'

/**
 * Who says a passage: the speaker of its turn, if that is a name. A turn of "Participant", or of nobody in
 * particular, is its participant's. Other voices are known by their interview: "Interview 02, Speaker 1".
 */
export function whoSays(
  { speaker }: { speaker: string },
  interview: Pick<NamedInterview, 'participant' | 'title'> | undefined,
): string {
  const label = readableSpeaker(speaker.trim())
  if (!isStandInName(label)) return label
  if (interview?.participant && (!label || isParticipantLabel(label))) return interview.participant
  const title = whoseInterview({ participant: '', title: interview?.title ?? '' })
  return label ? `${title}, ${label}` : title
}
