import { textOf } from '../../shared/plain/textOf'
import { checkName } from '../../shared/pseudonyms/namedPeople'
import { partsOf } from '../../shared/pseudonyms/partsOf'
import { namesIn } from '../../shared/pseudonyms/pseudonymise'
import { nameInTitle } from '../../shared/speakers/nameInTitle'
import { interviewTitle } from '../../shared/study/interviewTitle'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { refuseWithWay, toPseudonyms } from '../requests/refuseWithWay'
import { listTranscripts } from '../store/interviews'
import { listPseudonyms } from '../store/pseudonyms'
import { loadTranscript } from '../store/transcriptDocuments'
import { type UnlistedPerson, unlistedPeople } from './unlistedPeople'

/**
 * For exports with pseudonyms: refuses a text that names somebody who speaks in an interview and isn't on the list, as
 * "Leila was never alone" does, or after whom it is called. Whoever was seen when that interview was checked, and left
 * standing, may be named. The document of an interview, which has its own check, may name who speaks in it.
 */
export function writingCheck(projectId: string, transcriptId = ''): (text: string) => void {
  const unchecked = listTranscripts(projectId).filter(
    ({ id, pseudonymised }) => !pseudonymised && id !== transcriptId,
  )
  const listed = listPseudonyms(projectId)
  const titled = unchecked
    .map(titledPerson)
    .filter(({ real_value }) => real_value && checkName(real_value, listed).stays)
  const people = [...unlistedPeople(projectId, unchecked), ...titled].flatMap((person) =>
    partsOf(person).map(({ real_value }) => ({
      ...person,
      real_value,
      isTitled: titled.includes(person),
      speaker: person.real_value,
    })),
  )
  const seen = new Map<string, ReadonlySet<string>>()
  function wasLeft({ interview: { id }, speaker, isTitled }: (typeof people)[number]): boolean {
    const left = seen.get(id) ?? leftStanding(loadTranscript(projectId, id))
    seen.set(id, left)
    return isTitled ? left.size > 0 : left.has(speaker)
  }
  const all = [...listed, ...people]
  return (text) => {
    // Few texts have any, and to look for the whole list takes longer.
    if (people.length === 0 || namesIn(text, people).length === 0) return
    const standing = new Set(namesIn(text, all).map(({ entry }) => entry))
    const known = people.find((person) => standing.has(person) && !wasLeft(person))
    if (!known) return
    const { real_value, isTitled, interview } = known
    const title = `“${interviewTitle(interview.title)}”`
    const where = isTitled ? `, which is in the title of ${title}` : `, who speaks in ${title}`
    refuseWithWay(
      `You wrote of “${real_value}”${where} and is not on the list of names. Check that interview in Pseudonyms before exporting with pseudonyms, or switch pseudonyms off.`,
      toPseudonyms(interview.id),
    )
  }
}

/** Most interviews are called by their participant, whose turns say "Participant". */
const titledPerson = (interview: TranscriptMeta): UnlistedPerson => ({
  ...{ real_value: nameInTitle(interview.title), pseudonym: '…', category: 'person' },
  interview,
})

/** Whom the researcher saw in an interview and let stand, though some of its lines were corrected since. */
function leftStanding({ participant_pseudonym, segments }: TranscriptDocument): Set<string> {
  const checked = segments.filter(({ anonymised_speaker }) => anonymised_speaker)
  const left = checked.filter(({ speaker, anonymised_speaker }) => speaker === anonymised_speaker)
  const participant = checked.length > 0 ? [textOf(participant_pseudonym)] : []
  return new Set([...participant, ...left.map(({ speaker }) => speaker)].map((name) => name.trim()))
}
