import { standingParts } from '../../shared/pseudonyms/nameParts'
import { namesIn } from '../../shared/pseudonyms/pseudonymise'
import { titledPeople } from '../../shared/pseudonyms/titledPeople'
import { interviewerNames } from '../store/interviewerNames'
import { listTranscripts } from '../store/interviews'
import { listPseudonyms } from '../store/pseudonyms'
import { studyWriting } from '../store/studyWriting'
import { unlistedPeople } from './unlistedPeople'

/**
 * Exports with pseudonyms replace what is on the list, and the researcher writes of Leila before she is: whoever speaks
 * or has an interview named after them, and what else listed people are called. As the study's own writing has them.
 */
export function unlistedNames(projectId: string): string[] {
  const listed = listPseudonyms(projectId)
  const askers = interviewerNames(projectId)
  const lines = studyWriting(projectId).split('\n')
  const interviews = listTranscripts(projectId)
  const unlisted = unlistedPeople(projectId, interviews)
  const all = [...listed, ...unlisted]
  const written = new Set(lines.flatMap((line) => namesIn(line, all).map(({ entry }) => entry)))
  const titles = interviews.map(({ title }) => title ?? '')
  const titled = titledPeople(titles, lines, all, askers)
  return [
    ...new Set([
      ...unlisted.filter((entry) => written.has(entry)).map(({ real_value }) => real_value),
      ...[...titled, ...standingParts(all, [], lines)].map(({ name }) => name),
    ]),
  ]
}
