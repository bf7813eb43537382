import { isPartOfName } from '../plain/sameName'
import { isInterviewerTurn } from '../speakers/interviewerLabel'
import type { TranscriptDocument } from '../transcript/transcriptDocument'
import { checkName, type NamedPerson } from './namedPeople'
import { partsOf } from './partsOf'
import type { ListedName } from './pseudonymise'

/** "My name is Anna Walker", "They called me Pavel at work". */
const INTRODUCES =
  /(?<!\p{L})(?:[Mm]y (?:full |real )?name(?:['’]s| is| was)|(?:call|calls|called) me|[Ii]ch hei(?:ß|ss)e|[Jj]e m['’]appelle|[Mm]e llamo|[Mm]i chiamo) (\p{Lu}[\p{L}\p{M}’'-]+(?: \p{Lu}[\p{L}\p{M}’'-]+)*)/gu

/** Who tells their own name, which the list leaves, whatever label their turns have. */
export function introducedPeople(
  { participant_pseudonym, segments }: TranscriptDocument,
  entries: readonly ListedName[],
  askers: readonly string[],
): NamedPerson[] {
  const isAsker = (name: string) => askers.some((asker) => isPartOfName(name, asker))
  const names = segments
    .filter(
      ({ speaker }) => !isInterviewerTurn(speaker, participant_pseudonym) && !isAsker(speaker),
    )
    .flatMap(({ text }) => [...text.matchAll(INTRODUCES)].map(([, name = '']) => name))
  return [...new Set(names)]
    .filter((name) => partsOf({ real_value: name, pseudonym: '' }).length > 0 && !isAsker(name))
    .map((name) => checkName(name, entries))
    .filter(({ stays }) => stays)
}
