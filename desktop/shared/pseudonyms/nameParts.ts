import type { PseudonymEntry } from '../study/projectRecords'
import { addressesIn, isAddress } from './addresses'
import { isAlsoWords } from './alsoWords'
import { unlistedPart } from './lostPseudonyms'
import { namesNobody } from './namesNobody'
import { partsOf } from './partsOf'
import { type ListedName, namesIn } from './pseudonymise'
import { spellingsIn, withoutAccents } from './spellings'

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

interface Part extends ListedName {
  of: string[]
}

/** The words of all listed people's names, by how they are compared. What two people don't share has no pseudonym. */
function listedParts(entries: readonly ListedPerson[]): ReadonlyMap<string, Part> {
  const parts = new Map<string, Part>()
  const people = entries.filter(
    ({ category, real_value }) =>
      category === 'person' && !namesNobody(real_value.trim()) && !isAddress(real_value),
  )
  for (const entry of people) {
    for (const { real_value, pseudonym } of partsOf(entry)) {
      const known = parts.get(withoutAccents(real_value))
      const isShared = known !== undefined && known.pseudonym !== pseudonym
      parts.set(withoutAccents(real_value), {
        // Of "bridge it", a bridge is nobody.
        real_value: real_value.replace(/^\p{Ll}/u, (first) => first.toUpperCase()),
        pseudonym: isShared ? '' : pseudonym,
        of: [...(known?.of ?? []), entry.real_value.trim()],
      })
    }
  }
  return parts
}

/** Whose names stay in an address, as words or among other letters. */
function namesInAddress(
  address: string,
  entries: readonly ListedPerson[],
  parts: readonly Part[],
): string[] {
  const plain = withoutAccents(unlistedPart(address, entries))
  const words = plain.split(/[^\p{L}\p{M}]+/u)
  const isMail = address.includes('@')
  const isIn = ({ real_value }: Part) => {
    const name = withoutAccents(real_value)
    if (!name || !plain.includes(name)) return false
    // Of a file called "working_2", nobody is King.
    return words.includes(name) || (name.length > 3 && (isMail || !isAlsoWords(real_value)))
  }
  return [...new Set(parts.filter(isIn).flatMap(({ of }) => of))]
}

/** The parts of listed people's names that the list leaves standing in an interview, and in what was written about it. */
export function standingParts(
  entries: readonly ListedPerson[],
  spoken: readonly string[],
  written: readonly string[],
): NamePart[] {
  const texts = [...spoken, ...written]
  const waysOf = spellingsIn(texts)
  const words = [...listedParts(entries).values()]
  const joined = entries.map(({ real_value, pseudonym }) => ({
    real_value: real_value.replace(/[^\p{L}\p{M}\p{N}]+/gu, ''),
    pseudonym,
    of: [real_value.trim()],
  }))
  const addresses = addressesIn(texts).map((address) => ({
    real_value: address,
    pseudonym: '…',
    of: namesInAddress(address, entries, [...words, ...joined]),
  }))
  const parts = [
    ...addresses.filter(({ of }) => of.length > 0),
    ...words.flatMap((part) =>
      waysOf(part.real_value).map((real_value) => ({ ...part, real_value, pseudonym: '…' })),
    ),
  ]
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
  const known = words.map((word) => parts.get(withoutAccents(word))?.pseudonym ?? '')
  const unknown = known.indexOf('')
  if (unknown < 0) return known.join(' ')
  return known
    .slice(0, unknown)
    .map((word) => `${word} `)
    .join('')
}
