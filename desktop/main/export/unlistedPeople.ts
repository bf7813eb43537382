import { checkName, namesSomebody } from '../../shared/pseudonyms/namedPeople'
import type { ListedPerson } from '../../shared/pseudonyms/nameParts'
import { partsOf } from '../../shared/pseudonyms/partsOf'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { interviewerNames } from '../store/interviewerNames'
import { listPseudonyms } from '../store/pseudonyms'
import { listSpeakers } from '../store/speakers'
import { participantInFile } from '../store/transcriptDocuments'

/** Somebody to look for, as an entry that the list of names doesn't have. */
interface UnlistedPerson extends ListedPerson {
  /** One in which they speak. */
  interview: TranscriptMeta
}

/** Who speaks in these interviews and isn't on the list of names. "Mother" is nobody's. */
export function unlistedPeople(
  projectId: string,
  interviews: readonly TranscriptMeta[],
): UnlistedPerson[] {
  const listed = listPseudonyms(projectId)
  const askers = interviewerNames(projectId)
  const speakers = new Map<string, TranscriptMeta>()
  for (const interview of interviews) {
    const names = [participantInFile(projectId, interview.id).trim(), ...listSpeakers(interview.id)]
    for (const name of names) if (!speakers.has(name)) speakers.set(name, interview)
  }
  return [...speakers]
    .filter(([name]) => namesSomebody(name, askers) && checkName(name, listed).stays)
    .map(([name, interview]) => unlistedPerson(name, interview))
    .filter((person) => partsOf(person).length > 0)
}

export const unlistedPerson = (name: string, interview: TranscriptMeta): UnlistedPerson => ({
  ...{ real_value: name, pseudonym: '…', category: 'person' },
  interview,
})
