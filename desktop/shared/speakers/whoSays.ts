import { sameName } from '../plain/sameName'
import type { NamedInterview } from '../study/projectRecords'
import { isParticipantLabel, isStandInName } from './isStandInName'
import { readableSpeaker } from './readableSpeaker'

/** Who says a passage, and in which interview: whoever prints it joins the two. */
export interface Said {
  /** A name, or "Speaker 1" for a voice without one; empty for nobody in particular. */
  who: string
  where: string
}

type Interview = Pick<NamedInterview, 'participant' | 'speaksAs' | 'title'> | undefined

/** The speaker of the turn. One of "Participant", or of nobody in particular, is its participant's, and so are their own. */
export function saidBy({ speaker }: { speaker: string }, interview: Interview): Said {
  const label = readableSpeaker(speaker.trim())
  const isParticipants =
    !label || isParticipantLabel(label) || sameName(speaker, interview?.speaksAs ?? '')
  return {
    who: (isParticipants && interview?.participant) || label,
    where: interview?.title?.trim() ?? '',
  }
}

/** Who it is where people are listed: voices without a name are known by their interview, "Interview 02, Speaker 1". */
export const personSaying = ({ who, where }: Said): string =>
  isStandInName(who) ? [where || 'Interview', who].filter(Boolean).join(', ') : who

export const whoSays = (turn: { speaker: string }, interview: Interview): string =>
  personSaying(saidBy(turn, interview))
