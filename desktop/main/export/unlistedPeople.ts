import { checkName, namesSomebody } from '../../shared/pseudonyms/namedPeople'
import type { ListedPerson } from '../../shared/pseudonyms/nameParts'
import { partsOf } from '../../shared/pseudonyms/partsOf'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { interviewerNames } from '../store/interviewerNames'
import { listPseudonyms } from '../store/pseudonyms'
import { listSpeakers } from '../store/speakers'
import { participantInFile } from '../store/transcriptDocuments'

/** Who speaks in these interviews and isn't on the list of names, as entries to look for. "Mother" is nobody's name. */
export function unlistedPeople(
  projectId: string,
  interviews: readonly TranscriptMeta[],
): ListedPerson[] {
  const listed = listPseudonyms(projectId)
  const askers = interviewerNames(projectId)
  const speakers = interviews.flatMap(({ id }) => [
    participantInFile(projectId, id).trim(),
    ...listSpeakers(id),
  ])
  return [...new Set(speakers)]
    .filter((name) => namesSomebody(name, askers) && checkName(name, listed).stays)
    .map((real_value): ListedPerson => ({ real_value, pseudonym: '…', category: 'person' }))
    .filter((person) => partsOf(person).length > 0)
}
