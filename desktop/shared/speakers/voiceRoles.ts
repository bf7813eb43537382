import { isInterviewerTurn } from './interviewerLabel'
import { isParticipantLabel } from './isStandInName'
import { NEEDS_REVIEW } from './readableSpeaker'
import type { SpokenWords } from './spokenWords'

export type Voice = 'participant' | 'interviewer'

/** Who each speaker label stands for, given the names of whoever may have asked the questions. */
export function voiceRoles(
  voices: readonly SpokenWords[],
  askers: readonly string[],
): Map<string, Voice> {
  const names = askers.map((name) => name.trim().toLowerCase()).filter(Boolean)
  // One letter of a name is as likely to be somebody else.
  const parts = names.flatMap((name) => name.split(/\s+/)).filter((part) => part.length > 1)
  const known = new Set([...names, ...parts])
  const heard = voices.filter(({ speaker }) => speaker !== NEEDS_REVIEW)
  const roles = new Map(
    heard.map(({ speaker }): [string, Voice] => {
      const asks = isInterviewerTurn(speaker) || known.has(speaker.toLowerCase())
      return [speaker, asks ? 'interviewer' : 'participant']
    }),
  )
  const [first, second, third] = heard
  const isOpen = first && second && !third && ![...roles.values()].includes('interviewer')
  if (isOpen) roles.set(askerOf(first, second).speaker, 'interviewer')
  return roles
}

/** Of two voices, "Participant" answers, or else whoever says more. */
function askerOf(first: SpokenWords, second: SpokenWords): SpokenWords {
  if (isParticipantLabel(first.speaker)) return second
  if (isParticipantLabel(second.speaker)) return first
  return second.words < first.words ? second : first
}
