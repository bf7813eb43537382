import { isPartOfName } from '../plain/sameName'
import { isInterviewerTurn } from '../speakers/interviewerLabel'
import type { TranscriptDocument } from '../transcript/transcriptDocument'
import { checkName, type NamedPerson } from './namedPeople'
import { namesNobody } from './namesNobody'
import { partsOf } from './partsOf'
import type { ListedName } from './pseudonymise'

/** "Thank you, God" and "Hi, How are you?" greet nobody. */
const NAME =
  "(?!I['’]|(?:Allah|God|OK|Yeah|Yes)(?!\\p{L})|(?:How|Is|It|This|What) \\p{Ll})(\\p{Lu}[\\p{L}\\p{M}’'-]+(?: \\p{Lu}[\\p{L}\\p{M}’'-]+)*)"

/** "My name is Anna Walker", "They called me Pavel at work", but not "The clinic called me Tuesday". Some are called Friday. */
const INTRODUCES = new RegExp(
  `(?<!\\p{L})(?:[Mm]y (?:full |real )?name(?:['’]s| is| was)|calls? me|called me(?! (?:Tues|Wednes|Thurs|Satur)day(?! \\p{Lu}))|[Ii]ch hei(?:ß|ss)e|[Jj]e m['’]appelle|[Mm]e llamo|[Mm]i chiamo) ${NAME}`,
  'gu',
)

/** "Thank you, Hope", "Hello, I’m June". */
const GREETS = new RegExp(
  `(?<!\\p{L})(?:[Tt]hank you|[Tt]hanks|[Hh]ello|[Hh]i|[Ww]elcome|[Hh]allo|[Bb]onjour|[Mm]erci|[Hh]ola|[Gg]racias|[Cc]iao|[Gg]razie)(?:,? I(?:['’]| a)m)?,? ${NAME}`,
  'gu',
)

/** Who tells their own name or is greeted by it, which the list leaves, whatever label their turns have. */
export function introducedPeople(
  { participant_pseudonym, segments }: TranscriptDocument,
  entries: readonly ListedName[],
  askers: readonly string[],
): NamedPerson[] {
  const isAsker = (name: string) => askers.some((asker) => isPartOfName(name, asker))
  const names = segments.flatMap(({ speaker, text }) => {
    const isAsked = !isInterviewerTurn(speaker, participant_pseudonym) && !isAsker(speaker)
    const told = isAsked ? [...text.matchAll(INTRODUCES)] : []
    return [...told, ...text.matchAll(GREETS)].map(([, name = '']) => name)
  })
  return [...new Set(names)]
    .filter((name) => !namesNobody(name) && !isAsker(name))
    .filter((name) => partsOf({ real_value: name, pseudonym: '' }).length > 0)
    .map((name) => checkName(name, entries))
    .filter(({ stays }) => stays)
}
