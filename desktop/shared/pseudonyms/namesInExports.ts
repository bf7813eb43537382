import { sameName } from '../plain/sameName'
import { type Said, saidBy } from '../speakers/whoSays'
import type { NamedInterview, TranscriptMeta } from '../study/projectRecords'
import { checkName, namesSomebody } from './namedPeople'
import { anonymiseText, type ListedName } from './pseudonymise'

export type NameCheck = (name: string, interview: Pick<TranscriptMeta, 'pseudonymised'>) => boolean

/**
 * Whether a text with pseudonyms may tell the name of somebody who speaks in an interview: either the list covers it,
 * or the researcher saw it when the interview was checked, and let it stand.
 */
export const mayTellName =
  (listed: readonly ListedName[], askers: readonly string[]): NameCheck =>
  (name, { pseudonymised }) =>
    pseudonymised || !namesSomebody(name, askers) || !checkName(name, listed).stays

/**
 * An interview with the original name of its participant, who can be known by a pseudonym from the beginning: one that
 * went through the list would become somebody else's.
 */
export function withOriginalName<Interview extends NamedInterview>(
  interview: Interview,
  listed: readonly ListedName[],
): Interview {
  const { participant, speaksAs } = interview
  const isPseudonym = speaksAs && sameName(anonymiseText(speaksAs, listed), participant)
  return isPseudonym ? { ...interview, participant: speaksAs } : interview
}

/** Who says a turn of an interview that has a title without a name. */
export function saidByWhereTold(
  mayTell: NameCheck,
  turn: { speaker: string },
  shown: NamedInterview | undefined,
): Said {
  if (!shown || mayTell(turn.speaker, shown)) return saidBy(turn, shown)
  // Nobody's name would be taken for the participant's.
  const speaker = shown.askers.includes(turn.speaker.trim()) ? 'Interviewer' : ''
  return saidBy({ speaker }, { ...shown, participant: '' })
}
