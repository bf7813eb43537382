import type { Annotation } from '../coding/annotations'
import type { TranscriptMeta } from '../study/projectRecords'
import type { TranscriptDocument } from '../transcript/transcriptDocument'
import { isInterviewerTurn } from './interviewerLabel'
import { isStandInName } from './isStandInName'

/** Words that speak of the recording, never of a person. */
const NO_PERSON =
  /\b(?:interviews?|transcripts?|recordings?|sessions?|audio|focus|group|pilot|draft|copy|untitled|test|example|demo|meeting|call|notes?)\b/i
const PARTICLE = /^(?:al|el|bin|da|del?|della|di|du|la|le|van|von|der)$/i
const LONGEST_NAME = 40

const isParticipant = (speaker: string): boolean =>
  /^(?:the\s+)?(?:participant|interviewee|respondent|informant)$/i.test(speaker)

/** The person in a title such as "Maria Lopez | pilot", or nothing. */
export function nameInTitle(title?: string | null): string {
  const name = (title ?? '').split(' | ', 1).join('').trim()
  const words = name.split(/\s+/)
  const isName =
    name.length <= LONGEST_NAME &&
    words.length <= 3 &&
    !/[0-9]/.test(name) &&
    !isStandInName(name) &&
    !NO_PERSON.test(name) &&
    words.every((word) => /^\p{Lu}/u.test(word) || PARTICLE.test(word))
  return isName ? name : ''
}

/** The one speaker who can only be the participant, or nothing. */
export function participantSpeaker(
  segments: readonly { speaker: string }[],
  researcherName = '',
): string {
  const researcher = researcherName.trim().toLowerCase()
  // One letter of a name is as likely to be somebody else.
  const askers = [researcher, ...researcher.split(/\s+/).filter((part) => part.length > 1)]
  const speakers = [...new Set(segments.map(({ speaker }) => speaker.trim()).filter(Boolean))]
  const answering = speakers.filter(
    (speaker) => !isInterviewerTurn(speaker) && !askers.includes(speaker.toLowerCase()),
  )
  // Beside "Participant", a name is that of whoever asks, unless somebody else does.
  if (answering.length === speakers.length && speakers.some(isParticipant)) return ''
  const named = answering.filter((speaker) => !isStandInName(speaker))
  return named.length === 1 ? named.join('') : ''
}

/** What the words of an interview say about who answers in it, for `participantNameOf`. */
export const nameInTranscript = (
  {
    participant_pseudonym,
    segments,
  }: Pick<TranscriptDocument, 'participant_pseudonym' | 'segments'>,
  researcherName: string,
): string =>
  isStandInName(participant_pseudonym)
    ? participantSpeaker(segments, researcherName)
    : participant_pseudonym

/** The participant's name as far as the study knows it; each screen has its own words for nobody. */
export function participantNameOf(
  interviewId: string,
  interviews: readonly Pick<TranscriptMeta, 'id' | 'title'>[],
  annotations: readonly Pick<Annotation, 'transcript_id' | 'participant_pseudonym'>[],
  fromTranscript = '',
): string {
  const named = annotations.find(
    ({ transcript_id, participant_pseudonym }) =>
      transcript_id === interviewId && !isStandInName(participant_pseudonym),
  )
  if (named) return named.participant_pseudonym.trim()
  if (!isStandInName(fromTranscript)) return fromTranscript.trim()
  return nameInTitle(interviews.find(({ id }) => id === interviewId)?.title)
}
