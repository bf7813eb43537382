import { checkName, namesSomebody } from '../../shared/pseudonyms/namedPeople'
import { whoSays } from '../../shared/speakers/whoSays'
import type { NamedInterview, TranscriptMeta } from '../../shared/study/projectRecords'
import { interviewerNames } from '../store/interviewerNames'
import { listPseudonyms } from '../store/pseudonyms'

type NameCheck = (name: string, interview: Pick<TranscriptMeta, 'pseudonymised'>) => boolean

/**
 * Whether an export may tell the name of somebody who speaks in an interview. With pseudonyms, either the list covers
 * it, or the researcher saw it when the interview was checked, and let it stand.
 */
export function nameCheck(projectId: string, pseudonymised: boolean): NameCheck {
  if (!pseudonymised) return () => true
  const listed = listPseudonyms(projectId)
  const askers = interviewerNames(projectId)
  return (name, interview) =>
    interview.pseudonymised || !namesSomebody(name, askers) || !checkName(name, listed).stays
}

/** Who says a turn, as an export may tell it, given its interview from `withShownTitles`. */
export function whoSaysInExport(
  projectId: string,
  pseudonymised: boolean,
): (turn: { speaker: string }, shown: NamedInterview | undefined) => string {
  const mayTell = nameCheck(projectId, pseudonymised)
  return (turn, shown) => {
    const isTold = !shown || mayTell(turn.speaker, shown)
    return whoSays(isTold ? turn : { speaker: '' }, isTold ? shown : { ...shown, participant: '' })
  }
}
