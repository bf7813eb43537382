import { type Said, saidBy } from '../speakers/whoSays'
import type { NamedInterview, TranscriptMeta } from '../study/projectRecords'
import { checkName, namesSomebody } from './namedPeople'
import type { ListedName } from './pseudonymise'

export type NameCheck = (name: string, interview: Pick<TranscriptMeta, 'pseudonymised'>) => boolean

/**
 * Whether a text with pseudonyms may tell the name of somebody who speaks in an interview: either the list covers it,
 * or the researcher saw it when the interview was checked, and let it stand.
 */
export const mayTellName =
  (listed: readonly ListedName[], askers: readonly string[]): NameCheck =>
  (name, { pseudonymised }) =>
    pseudonymised || !namesSomebody(name, askers) || !checkName(name, listed).stays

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
