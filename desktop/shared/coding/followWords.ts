import { normaliseWord, UNSPACED, wordSimilarity } from '../transcript/wordKeys'
import { type Correction, correctionsOf } from './corrections'
import type { StatementSpan } from './statementSpan'

/** Whether words are chosen to where they begin and end, and not from the middle of one. */
export interface WholeWords {
  atStart: boolean
  atEnd: boolean
}

/** Without blanks between words, letters beside each other say nothing. */
const LETTER = `(?![${UNSPACED}])[\\p{L}\\p{M}\\p{N}]`
/** As in "she's" and "mother-in-law". */
const LAST_LETTERS = new RegExp(`(?:${LETTER}|(?<=${LETTER})['’-])*$`, 'u')
const FIRST_LETTERS = new RegExp(`^(?:${LETTER}|['’-](?=${LETTER}))*`, 'u')

const lettersBefore = (text: string, at: number) =>
  LAST_LETTERS.exec(text.slice(0, at))?.[0].length ?? 0
const lettersAfter = (text: string, at: number) =>
  FIRST_LETTERS.exec(text.slice(at))?.[0].length ?? 0

/** Looks at the nearest letters alone, as it is asked for every extract of an interview. */
export const wholeWordsIn = (text: string, { start, end }: StatementSpan): WholeWords => ({
  atStart: lettersBefore(text.slice(Math.max(0, start - 2), start), 2) === 0,
  atEnd: lettersAfter(text.slice(end, end + 2), 0) === 0,
})

/** Where chosen words stand once their text was corrected. All that was said stays all. */
export const followWords = (
  before: string,
  after: string,
  span: StatementSpan,
  whole: WholeWords,
): StatementSpan =>
  span.start === 0 && span.end === before.length
    ? { start: 0, end: after.length }
    : followCorrections(correctionsOf(before, after), span, whole)

/**
 * With what was corrected in the words, and without what was written beside them. A word that is typed anew, letter by
 * letter, is whole again in the end.
 */
export const followCorrections = (
  corrections: readonly Correction[],
  span: StatementSpan,
  whole: WholeWords,
): StatementSpan =>
  // What comes after a correction was followed before it.
  corrections.reduceRight((now, one) => followOne(one, now, whole), span)

function followOne(
  { text, ...corrected }: Correction,
  { start, end }: StatementSpan,
  { atStart, atEnd }: WholeWords,
): StatementSpan {
  const longer = text.length - (corrected.end - corrected.start)
  const isBehind = start >= corrected.end && (start > corrected.start || start < end)
  const typedBefore = atStart && start === corrected.end ? lettersBefore(text, text.length) : 0
  const typedBehind = atEnd && end === corrected.start ? lettersAfter(text, 0) : 0
  return {
    start: isBehind ? start + longer - typedBefore : Math.min(start, corrected.start),
    end: end <= corrected.start ? end + typedBehind : Math.max(end, corrected.end) + longer,
  }
}

const LETTERS = /[\p{L}\p{N}]/gu

/**
 * Whether chosen words of a text are still there once it was corrected: a letter of them, as in nearly each word that was
 * misheard, or what sounds like them. A single word can be another one altogether.
 */
export function areStillThere(
  corrections: readonly Correction[],
  before: string,
  { start, end }: StatementSpan,
  now: string,
): boolean {
  const words = before.slice(start, end)
  if (!/\s/.test(words)) {
    const touching = corrections.filter((one) => one.start < end && start < one.end)
    const beside = touching.map(
      (one) => before.slice(one.start, start) + before.slice(end, one.end),
    )
    return !beside.join('').match(LETTERS)
  }
  const letters = Array.from(words.matchAll(LETTERS), ({ index }) => start + index)
  const isCorrected = (place: number) =>
    corrections.some((one) => one.start <= place && place < one.end)
  return !letters.every(isCorrected) || wordSimilarity(normaliseWord(words), normaliseWord(now)) > 0
}

/**
 * Where words stand in the second part of a text that was split in two; none when it wasn't, or when they begin in its
 * first part.
 */
export function inSecondPart(
  before: string,
  [first, second]: readonly [first: string, second: string],
  { start, end }: StatementSpan,
): StatementSpan | undefined {
  const place = before.trimEnd().length - second.length
  const isSplit =
    second && before.slice(place).trim() === second && before.slice(0, place).trim() === first
  if (!isSplit || before.slice(start, Math.max(start, place)).trim()) return undefined
  return { start: Math.max(0, start - place), end: Math.min(end - place, second.length) }
}
