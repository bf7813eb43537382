import {
  mayTellName,
  type NameCheck,
  saidByWhereTold,
} from '../../shared/pseudonyms/namesInExports'
import type { Said } from '../../shared/speakers/whoSays'
import type { NamedInterview } from '../../shared/study/projectRecords'
import { interviewerNames } from '../store/interviewerNames'
import { listPseudonyms } from '../store/pseudonyms'

/** Whether an export may tell the name of somebody who speaks in an interview. */
export const nameCheck = (projectId: string, pseudonymised: boolean): NameCheck =>
  pseudonymised ? mayTellName(listPseudonyms(projectId), interviewerNames(projectId)) : () => true

/** Who says a turn, as an export may tell it, given its interview from `withShownTitles`. */
export function saidByInExport(
  projectId: string,
  pseudonymised: boolean,
): (turn: { speaker: string }, shown: NamedInterview | undefined) => Said {
  const mayTell = nameCheck(projectId, pseudonymised)
  return (turn, shown) => saidByWhereTold(mayTell, turn, shown)
}
