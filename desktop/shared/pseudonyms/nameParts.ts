import { plainName } from '../plain/sameName'
import type { PseudonymEntry } from '../study/projectRecords'
import { namesNobody } from './namesNobody'
import { type ListedName, namesIn, WORD } from './pseudonymise'

/** A word of a listed person's name that texts have by itself: "Nadia", "the Osterbergs". */
export interface NamePart {
  name: string
  /** Whose names it is a part of, as the list has them. */
  of: string[]
  /** In how many lines of the interview it stays. */
  lines: number
  /** Whether the study's own writing has it. */
  isWritten: boolean
}

export type ListedPerson = Pick<PseudonymEntry, 'real_value' | 'pseudonym' | 'category'>

/** Words that belong to many names, and what people are called without one. */
const NO_NAME = new Set(
  `al and bin da das de dei del della den der di do dos du el ibn la las le les los of san st ste ten ter the to und van
  vom von zu zum zur jr sr dr mr mrs ms miss mx prof professor doctor sir lady lord rev father mother mum mom dad brother
  sister son daughter aunt auntie uncle cousin gran granny grandma grandpa nan husband wife partner friend neighbour nurse
  teacher headteacher manager boss a her his my our their your frau herr madame monsieur señor señora`.split(
    /\s+/,
  ),
)

/** An initial is none either. */
const isName = (word: string): boolean =>
  !/^\p{L}?[\p{M}\d]*$/u.test(word) && !NO_NAME.has(plainName(word))

/** Each word with the one that the pseudonym has in its place, where that has as many. */
function wordPairs({ real_value, pseudonym }: ListedName, between: RegExp): ListedName[] {
  const [words = [], others = []] = [real_value, pseudonym].map((name) =>
    name.trim().split(between),
  )
  const isAlike = words.length === others.length && !namesNobody(pseudonym)
  return words.map((word, index) => ({
    // "(Nadia)", "M."
    real_value: word.replace(/^[^\p{L}\p{N}]+|[^\p{L}\p{M}\p{N}]+$/gu, ''),
    pseudonym: (isAlike && others[index]) || '',
  }))
}

/** "The Osterbergs", "the Joneses", and German has "Nadias Haus". */
const withPlural = ({ real_value, pseudonym }: ListedName): ListedName[] => [
  { real_value, pseudonym },
  ...['s', 'es'].map((ending) => ({
    real_value: real_value + ending,
    pseudonym: pseudonym && pseudonym + (/(?:[sxz]|[cs]h)$/.test(pseudonym) ? 'es' : 's'),
  })),
]

interface Part extends ListedName {
  of: string[]
}

/** The words of all listed people's names, by how they are compared. What two people don't share has no pseudonym. */
function listedParts(entries: readonly ListedPerson[]): ReadonlyMap<string, Part> {
  const parts = new Map<string, Part>()
  const people = entries.filter(
    ({ category, real_value }) => category === 'person' && !namesNobody(real_value.trim()),
  )
  for (const entry of people) {
    const words = wordPairs(entry, /\s+/).flatMap((word) => {
      const pieces = wordPairs(word, /[-‐‑–]/)
      return pieces.length > 1 ? [word, ...pieces] : pieces
    })
    for (const { real_value, pseudonym } of words
      .filter((word) => isName(word.real_value))
      .flatMap(withPlural)) {
      const known = parts.get(plainName(real_value))
      const isShared = known !== undefined && known.pseudonym !== pseudonym
      parts.set(plainName(real_value), {
        real_value,
        pseudonym: isShared ? '' : pseudonym,
        of: [...(known?.of ?? []), entry.real_value.trim()],
      })
    }
  }
  return parts
}

const wordsIn = (text: string): string[] => text.normalize().toLowerCase().match(WORD) ?? []

/** The parts of listed people's names that the list leaves standing in an interview, and in what was written about it. */
export function standingParts(
  entries: readonly ListedPerson[],
  spoken: readonly string[],
  written: readonly string[],
): NamePart[] {
  const said = new Set([...spoken, ...written].flatMap(wordsIn))
  const parts = [...listedParts(entries).values()]
    .filter(({ real_value }) => wordsIn(real_value).every((word) => said.has(word)))
    .map((part) => ({ ...part, pseudonym: part.pseudonym || '…' }))
  const everything = [...entries, ...parts]
  const standingIn = (text: string): Set<ListedName> =>
    // Few texts have any, and to look for the whole list takes longer.
    new Set(
      namesIn(text, parts).length > 0 ? namesIn(text, everything).map(({ entry }) => entry) : [],
    )
  const inLines = spoken.map(standingIn)
  const inWriting = written.map(standingIn)
  return parts
    .map((part) => ({
      name: part.real_value,
      of: part.of,
      lines: inLines.filter((standing) => standing.has(part)).length,
      isWritten: inWriting.some((standing) => standing.has(part)),
    }))
    .filter(({ lines, isWritten }) => lines > 0 || isWritten)
}

/**
 * As much of a pseudonym as the list tells: "Emma" for Nadia once Nadia Osterberg is Emma Stone, and "Emma " for Nadia
 * Petrov, so that whoever is greeted by that name stays one of the two.
 */
export function begunPseudonym(name: string, entries: readonly ListedPerson[]): string {
  const parts = listedParts(entries)
  const words = name.trim().split(/\s+/)
  const known = words.map((word) => parts.get(plainName(word))?.pseudonym ?? '')
  const unknown = known.indexOf('')
  if (unknown < 0) return known.join(' ')
  return known
    .slice(0, unknown)
    .map((word) => `${word} `)
    .join('')
}
