import { sameName } from '../plain/sameName'
import { textOf } from '../plain/textOf'
import { isInterviewerTurn } from '../speakers/interviewerLabel'
import type { TranscriptDocument } from '../transcript/transcriptDocument'
import { speakerReturns, unlistedPart } from './lostPseudonyms'
import { namesNobody } from './namesNobody'
import { anonymiseText, type ListedName, shownFor } from './pseudonymise'

/** Somebody whom an interview names beside what was said. */
export interface NamedPerson {
  name: string
  /** As exports with pseudonyms show them. */
  becomes: string
  /** Whether those still tell the name, or a part of it. */
  stays: boolean
}

/**
 * Who speaks in an interview, and its participant. Left out are labels that name nobody, and whoever asks
 * the questions (`askers`), as far as the study knows them by their whole name; but not if either had a
 * pseudonym that the list no longer gives.
 */
export function namedPeople(
  { participant_pseudonym, segments }: TranscriptDocument,
  entries: readonly ListedName[],
  askers: readonly string[],
): NamedPerson[] {
  const participant = textOf(participant_pseudonym)
  const labels = [participant, ...segments.map(({ speaker }) => textOf(speaker))]
  const names = new Set(labels.map((label) => label.trim()))
  const returning = new Set(
    segments.filter((turn) => speakerReturns(turn, entries)).map(({ speaker }) => speaker.trim()),
  )
  const earlier = earlierPseudonyms(segments)
  return [...names]
    .filter((name) => returning.has(name) || namesSomebody(name, askers, participant))
    .map((name) => {
      const person = checkName(name, entries)
      return { ...person, stays: person.stays && !earlier.has(name) }
    })
}

/** With the list gone, an interview still tells which speakers it called by a pseudonym. */
const earlierPseudonyms = (segments: TranscriptDocument['segments']) =>
  new Set(
    segments.flatMap(({ speaker, anonymised_speaker }) =>
      anonymised_speaker === speaker ? [] : anonymised_speaker,
    ),
  )

/** Whether a label is somebody's name, other than that of whoever asks. A participant can be called "Q". */
export const namesSomebody = (
  label: string,
  askers: readonly string[],
  participant?: string,
): boolean =>
  !namesNobody(label) &&
  !isInterviewerTurn(label, participant) &&
  !askers.some((asker) => sameName(asker, label))

/** What the list makes of the name of one person. */
export function checkName(name: string, entries: readonly ListedName[]): NamedPerson {
  const becomes = anonymiseText(name, entries)
  // Some are called by their pseudonym from the beginning.
  const isPseudonym = entries.some((entry) => sameName(shownFor(entry, entries), becomes))
  return { name, becomes, stays: !isPseudonym && /\p{L}/u.test(unlistedPart(name, entries)) }
}
