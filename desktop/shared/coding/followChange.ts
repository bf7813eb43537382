import { UNSPACED } from '../transcript/wordKeys'
import type { StatementSpan } from './statementSpan'
import type { TextChange } from './textChanges'

/** Without blanks between words, letters beside each other say nothing. */
const LETTER = `(?![${UNSPACED}])[\\p{L}\\p{M}\\p{N}]`
/** As in "she's" and "mother-in-law". */
const LAST_LETTERS = new RegExp(`(?:${LETTER}|(?<=${LETTER})['’-])*$`, 'u')
const FIRST_LETTERS = new RegExp(`^(?:${LETTER}|['’-](?=${LETTER}))*`, 'u')
const SINGLE_LETTER = new RegExp(LETTER, 'u')

/**
 * Where marked words stand once their text was changed. What takes the place of some of them belongs to them, and so do
 * letters that are joined to the first or the last one. Whatever else is written beside them doesn't.
 */
export function followChange(
  before: string,
  change: TextChange,
  words: StatementSpan,
): StatementSpan {
  const { start, end } = words
  const longer = change.is.length - change.was.length
  if (end < change.at) return words
  if (change.at + change.was.length < start) {
    return longer === 0 ? words : { start: start + longer, end: end + longer }
  }

  const { at, was, is } = withoutSame(change)
  const to = at + was.length
  // Written once more with others around them, they stay the same ones.
  const marked = before.slice(start, end)
  if (at <= start && end <= to && isOnceIn(was, marked) && isOnceIn(is, marked)) {
    const place = at + is.indexOf(marked)
    return { start: place, end: place + marked.length }
  }

  const isInWord = (place: number) => isAmidWord(before, place)
  const isTypedAnew = start === end && at <= start && start <= to && SINGLE_LETTER.test(is)
  if (to <= start && !isTypedAnew) {
    const joined = to < start || isInWord(start) ? 0 : lengthOf(LAST_LETTERS, is)
    return { start: start + longer - joined, end: end + longer }
  }
  if (end <= at && !isTypedAnew) {
    const joined = end < at || isInWord(end) ? 0 : lengthOf(FIRST_LETTERS, is)
    return { start, end: end + joined }
  }

  const now = { start, end: end + longer }
  const isPartOfWord = !/\s/.test(was)
  if (at < start) now.start = at + placeIn(is, was, start - at).start
  else if (at === start && to < end && isPartOfWord && isInWord(to))
    now.start = to + longer - lengthOf(LAST_WORD, is)
  if (end < to) now.end = at + placeIn(is, was, end - at).end
  else if (end === to && start < at && isPartOfWord && isInWord(at))
    now.end = at + lengthOf(FIRST_WORD, is)
  return now
}

const isAmidWord = (text: string, place: number): boolean =>
  SINGLE_LETTER.test(text.charAt(place)) && SINGLE_LETTER.test(text.charAt(place - 1))

/** Whether words stand in a text, and nowhere else in it. */
export function isOnceIn(text: string, words: string): boolean {
  const place = text.indexOf(words)
  const isOnly = place >= 0 && place === text.lastIndexOf(words)
  return isOnly && !isAmidWord(text, place) && !isAmidWord(text, place + words.length)
}

/** Words that were typed again stay the same ones, and the others are written beside them. */
function withoutSame({ at, was, is }: TextChange): TextChange {
  if (is.startsWith(was)) return { at: at + was.length, was: '', is: is.slice(was.length) }
  if (is.endsWith(was)) return { at, was: '', is: is.slice(0, -was.length) }
  return { at, was, is }
}

/** Whatever else is typed over a part of a word is written beside it. */
const FIRST_WORD = /^\s*\S*/
const LAST_WORD = /\S*\s*$/

const lengthOf = (letters: RegExp, text: string) => letters.exec(text)?.[0].length ?? 0

/**
 * What stands for the words that begin or end at a place, where others were typed over them and some beside them: one for
 * one if they are as many, or else all.
 */
function placeIn(is: string, was: string, place: number): StatementSpan {
  const blanksIn = (words: string) => [...words.matchAll(/\s+/g)]
  const [then, now] = [blanksIn(was), blanksIn(is)]
  const all = { start: 0, end: is.length }
  if (then.length !== now.length) return all
  const count = then.filter(({ index }) => index < place).length
  const [last, next] = [now[count - 1], now[count]]
  return {
    start: last ? last.index + last[0].length : all.start,
    end: next ? next.index : all.end,
  }
}

/** A blank is left at the end of marked words when one of them is deleted. Two wait for another word that is typed there. */
export function withoutBlanks(text: string, { start, end }: StatementSpan): StatementSpan {
  if (start === end) return { start, end }
  const isSingle = (place: number) => /^\S\s\S$/.test(text.slice(place - 1, place + 2))
  return { start: isSingle(start) ? start + 1 : start, end: isSingle(end - 1) ? end - 1 : end }
}
