import type { PseudonymEntry } from './projectRecords'
import type { PseudonymPreview } from './pseudonymPreview'
import type { TranscriptDocument, TranscriptSegment } from './transcriptDocument'

/** An entry of the study's list of names; one with a blank side is skipped everywhere. */
export type ListedName = Pick<PseudonymEntry, 'real_value' | 'pseudonym'>

type Replacement = readonly [matcher: RegExp, pseudonym: string]

const WORD_CHARACTER = '[\\p{L}\\p{N}_]'

// Script extensions count the long vowel mark in "メアリー", which belongs to two scripts, as one of them.
const UNSPACED_SCRIPT = /[\p{scx=Han}\p{scx=Hira}\p{scx=Kana}\p{scx=Hang}\p{scx=Thai}]/u

/** Whole words only, whatever their case; scripts that write without spaces have no such edges. */
export function wholeWordRegex(value: string): RegExp {
  const characters = [...value.trim()]
  const edge = (character = '', test: string) => (UNSPACED_SCRIPT.test(character) ? '' : test)
  const before = edge(characters[0], `(?<!${WORD_CHARACTER})`)
  const after = edge(characters.at(-1), `(?!${WORD_CHARACTER})`)
  return new RegExp(before + escapeRegExp(characters.join('')) + after, 'giu')
}

export const escapeRegExp = (text: string): string => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')

const isUsable = (entry: ListedName) =>
  entry.real_value.trim() !== '' && entry.pseudonym.trim() !== ''

interface CompiledNames {
  /** Finds out in one search whether a text holds any of them; most turns don't. */
  anyName: RegExp
  replacements: readonly Replacement[]
}

/** Compiling a list takes far longer than using it, and exports use one list for thousands of texts. */
const compiled = new WeakMap<readonly ListedName[], CompiledNames>()

/** The longest names first, so that "Anna Smith" goes before "Anna". */
export function compile(entries: readonly ListedName[]): CompiledNames {
  const known = compiled.get(entries)
  if (known) return known
  const replacements = entries
    .filter(isUsable)
    .sort((a, b) => b.real_value.trim().length - a.real_value.trim().length)
    .map((entry): Replacement => [wholeWordRegex(entry.real_value), entry.pseudonym.trim()])
  const anyName = new RegExp(replacements.map(([matcher]) => matcher.source).join('|'), 'iu')
  const names = { anyName, replacements }
  compiled.set(entries, names)
  return names
}

/** Each entry works on what the ones before it left, so a name can also match inside a pseudonym. */
export function anonymiseText(text: string, entries: readonly ListedName[]): string {
  const { anyName, replacements } = compile(entries)
  if (!anyName.test(text)) return text
  return replacements.reduce(
    // A function, because "$&" in a replacement text would mean the name itself.
    (result, [matcher, pseudonym]) => result.replace(matcher, () => pseudonym),
    text,
  )
}

/** The listed names that no speaker label and no turn of the interview holds. */
export function unmatchedEntries(
  document: TranscriptDocument,
  entries: readonly ListedName[],
): string[] {
  const everything = document.segments.map(({ speaker, text }) => `${speaker}\n${text}`).join('\n')
  return entries
    .filter((entry) => isUsable(entry) && everything.search(wholeWordRegex(entry.real_value)) < 0)
    .map((entry) => entry.real_value)
}

/** What applying the list would change. Speaker labels are pseudonymised too, but not shown. */
export function buildPreview(
  transcriptId: string,
  document: TranscriptDocument,
  entries: readonly ListedName[],
): PseudonymPreview {
  const segments = document.segments.map(({ id, line_number, speaker, text }) => ({
    segment_id: id,
    line_number,
    speaker,
    original: text,
    anonymised: anonymiseText(text, entries),
  }))
  return {
    transcript_id: transcriptId,
    segments: segments.filter(({ original, anonymised }) => original !== anonymised),
    unmatched_entries: unmatchedEntries(document, entries),
    total_segments: segments.length,
  }
}

export function applyToDocument(
  document: TranscriptDocument,
  entries: readonly ListedName[],
): { document: TranscriptDocument; changed: number } {
  const segments = document.segments.map((segment) => ({
    ...segment,
    anonymised_text: anonymiseText(segment.text, entries),
    anonymised_speaker: anonymiseText(segment.speaker, entries),
  }))
  const changed = segments.filter((segment) => segment.anonymised_text !== segment.text).length
  return { document: { ...document, segments }, changed }
}

/** Whether the stored pseudonymised texts differ from what the list would make of the interview now. */
export function pseudonymsOutOfStep(
  { segments }: TranscriptDocument,
  entries: readonly ListedName[],
): boolean {
  // A few speakers share all the turns: each of them is looked up once.
  const labels = new Set(segments.map(({ speaker }) => speaker))
  const speakers = new Map([...labels].map((label) => [label, anonymiseText(label, entries)]))
  return segments.some(
    ({ text, speaker, anonymised_text, anonymised_speaker }) =>
      (anonymised_text ?? '') !== anonymiseText(text, entries) ||
      (anonymised_speaker !== undefined && anonymised_speaker !== speakers.get(speaker)),
  )
}

/** Fills in the speakers of turns that never had a pseudonymised one. */
export const applyToSpeakers = (
  document: TranscriptDocument,
  entries: readonly ListedName[],
): TranscriptDocument => ({
  ...document,
  segments: document.segments.map((segment) =>
    segment.anonymised_speaker === undefined
      ? { ...segment, anonymised_speaker: anonymiseText(segment.speaker, entries) }
      : segment,
  ),
})

/** Lines without a pseudonymised copy, or changed since it was made. */
export const unpseudonymisedLines = (document: TranscriptDocument): number[] =>
  document.segments.filter(lacksPseudonyms).map((segment) => segment.line_number)

function lacksPseudonyms(segment: TranscriptSegment): boolean {
  // A turn without text has nothing to replace.
  if (segment.text && !segment.anonymised_text) return true
  return segment.anonymised_speaker === '' && segment.speaker !== ''
}

export const isFullyPseudonymised = (document: TranscriptDocument): boolean =>
  document.segments.length > 0 && !document.segments.some(lacksPseudonyms)

/** How an export says which names it holds. */
export const namesState = (pseudonymised: boolean): string =>
  pseudonymised ? 'Pseudonyms applied' : 'Original names'
