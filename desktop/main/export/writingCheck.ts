import { textOf } from '../../shared/plain/textOf'
import { partsOf } from '../../shared/pseudonyms/partsOf'
import { namesIn } from '../../shared/pseudonyms/pseudonymise'
import { interviewTitle } from '../../shared/study/interviewTitle'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { refuseWithWay, toPseudonyms } from '../requests/refuseWithWay'
import { listTranscripts } from '../store/interviews'
import { listPseudonyms } from '../store/pseudonyms'
import { loadTranscript } from '../store/transcriptDocuments'
import { unlistedPeople } from './unlistedPeople'

/**
 * For exports with pseudonyms: refuses a text that names somebody who speaks in an interview and isn't on the list, as
 * "Leila was never alone" does. Whoever was seen when that interview was checked, and left standing, may be named. The
 * document of an interview, which has its own check, may name who speaks in it.
 */
export function writingCheck(projectId: string, transcriptId = ''): (text: string) => void {
  const unchecked = listTranscripts(projectId).filter(
    ({ id, pseudonymised }) => !pseudonymised && id !== transcriptId,
  )
  const people = unlistedPeople(projectId, unchecked).flatMap((person) =>
    partsOf(person).map(({ real_value }) => ({
      ...person,
      real_value,
      speaker: person.real_value,
    })),
  )
  const seen = new Map<string, ReadonlySet<string>>()
  function wasLeft({ interview: { id }, speaker }: (typeof people)[number]): boolean {
    const left = seen.get(id) ?? leftStanding(loadTranscript(projectId, id))
    seen.set(id, left)
    return left.has(speaker)
  }
  const all = [...listPseudonyms(projectId), ...people]
  return (text) => {
    // Few texts have any, and to look for the whole list takes longer.
    if (people.length === 0 || namesIn(text, people).length === 0) return
    const standing = new Set(namesIn(text, all).map(({ entry }) => entry))
    const known = people.find((person) => standing.has(person) && !wasLeft(person))
    if (!known) return
    refuseWithWay(
      `You wrote of “${known.real_value}”, who speaks in “${interviewTitle(known.interview.title)}” and is not on the list of names. Check that interview in Pseudonyms before exporting with pseudonyms, or switch pseudonyms off.`,
      toPseudonyms(known.interview.id),
    )
  }
}

/** Whom the researcher saw in an interview and let stand, though some of its lines were corrected since. */
function leftStanding({ participant_pseudonym, segments }: TranscriptDocument): Set<string> {
  const checked = segments.filter(({ anonymised_speaker }) => anonymised_speaker)
  const left = checked.filter(({ speaker, anonymised_speaker }) => speaker === anonymised_speaker)
  const participant = checked.length > 0 ? [textOf(participant_pseudonym)] : []
  return new Set([...participant, ...left.map(({ speaker }) => speaker)].map((name) => name.trim()))
}
