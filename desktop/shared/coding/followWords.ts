import { sameEnds } from '../plain/sameEnds'
import { UNSPACED } from '../transcript/wordKeys'
import type { StatementSpan } from './statementSpan'

/** Whether words are chosen to where they begin and end, and not from the middle of one. */
export interface WholeWords {
  atStart: boolean
  atEnd: boolean
}

/** Without blanks between words, letters beside each other say nothing. */
const LETTERS = `(?:(?![${UNSPACED}])[\\p{L}\\p{M}\\p{N}])*`
const LAST_LETTERS = new RegExp(`${LETTERS}$`, 'u')
const FIRST_LETTERS = new RegExp(`^${LETTERS}`, 'u')

const lettersBefore = (text: string, at: number) =>
  LAST_LETTERS.exec(text.slice(0, at))?.[0].length ?? 0
const lettersAfter = (text: string, at: number) =>
  FIRST_LETTERS.exec(text.slice(at))?.[0].length ?? 0

/** Looks at the nearest letters alone, as it is asked for every extract of an interview. */
export const wholeWordsIn = (text: string, { start, end }: StatementSpan): WholeWords => ({
  atStart: lettersBefore(text.slice(Math.max(0, start - 2), start), 2) === 0,
  atEnd: lettersAfter(text.slice(end, end + 2), 0) === 0,
})

/**
 * Where chosen words stand after one correction of their text, with what was corrected in them. A word that is typed
 * anew, letter by letter, is whole again in the end, and all that was said stays all.
 */
export function followWords(
  before: string,
  after: string,
  { start, end }: StatementSpan,
  whole: WholeWords,
): StatementSpan {
  if (start === 0 && end === before.length) return { start, end: after.length }
  const same = sameEnds(before, after)
  const changedTo = before.length - same.end
  const longer = after.length - before.length
  const isBehind = start >= changedTo && (start > same.start || start < end)
  const from = isBehind ? start + longer : Math.min(start, same.start)
  const to = end <= same.start ? end : end >= changedTo ? end + longer : after.length - same.end
  return toWholeWords(after, { start: from, end: to }, whole)
}

/** With the letters that were typed on a word since it was chosen whole. */
export const toWholeWords = (
  text: string,
  { start, end }: StatementSpan,
  { atStart, atEnd }: WholeWords,
): StatementSpan => ({
  start: start - (atStart ? lettersBefore(text, start) : 0),
  end: end + (atEnd ? lettersAfter(text, end) : 0),
})

/**
 * Whether a text was only changed within some of its words, and something is left of them. A single word can be another
 * one altogether.
 */
export function isCorrectionIn(
  before: string,
  after: string,
  { start, end }: StatementSpan,
): boolean {
  const same = sameEnds(before, after)
  const changedTo = before.length - same.end
  const isLeft = start < same.start || changedTo < end
  const isWord = !/\s/.test(before.slice(start, end))
  return start <= same.start && changedTo <= end && (isLeft || isWord)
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
