import { NEEDS_REVIEW } from './readableSpeaker'

const STAND_IN =
  /^(?:(?:the\s+)?(?:participant|interviewee|respondent|informant|subject|person|unknown|anonymous|anon)|speaker[\s_-]*\d*)$/i

/** Whether a name only holds the place of one: "Participant", "the interviewee", "SPEAKER_01". */
export function isStandInName(name?: string | null): boolean {
  const trimmed = name?.trim()
  return !trimmed || trimmed === NEEDS_REVIEW || STAND_IN.test(trimmed)
}

/** Whether a label says no more than that somebody answers the questions. */
export const isParticipantLabel = (label: string): boolean =>
  /^(?:the\s+)?(?:participant|interviewee|respondent|informant)$/i.test(label.trim())
