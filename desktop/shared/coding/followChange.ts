import { UNSPACED } from '../transcript/wordKeys'
import type { StatementSpan } from './statementSpan'
import { changeText, type TextChange } from './textChanges'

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
  { start, end }: StatementSpan,
): StatementSpan {
  const { at, was, is } = withoutSame(change)
  const to = at + was.length
  const longer = is.length - was.length
  const isInWord = (place: number) =>
    SINGLE_LETTER.test(before.charAt(place)) && SINGLE_LETTER.test(before.charAt(place - 1))
  const isTypedAnew = start === end && at <= start && start <= to && SINGLE_LETTER.test(is)
  if (isTypedAnew || (at < end && start < to)) {
    const isPart = !/\s/.test(was)
    const isFirstPart = isPart && start === at && to < end && isInWord(to)
    const isLastPart = isPart && end === to && start < at && isInWord(at)
    let [first, last] = [start, end + longer]
    if (isFirstPart) first = to + longer - lengthOf(LAST_WORD, is)
    else if (at < start) first = at + placeIn(is, was, start - at).start
    if (isLastPart) last = at + lengthOf(FIRST_WORD, is)
    else if (end < to) last = at + placeIn(is, was, end - at).end
    return withoutBlanks(changeText(before, change), { start: first, end: last })
  }
  if (to <= start) {
    const letters = to === start && !isInWord(start) ? lengthOf(LAST_LETTERS, is) : 0
    return { start: start + longer - letters, end: end + longer }
  }
  const letters = at === end && !isInWord(end) ? lengthOf(FIRST_LETTERS, is) : 0
  return { start, end: end + letters }
}

/** Words that were typed again stay the same ones, and the others are written beside them. */
function withoutSame({ at, was, is }: TextChange): TextChange {
  if (is.startsWith(was)) return { at: at + was.length, was: '', is: is.slice(was.length) }
  if (is.endsWith(was)) return { at, was: '', is: is.slice(0, -was.length) }
  return { at, was, is }
}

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

/** Two blanks at the end of marked words wait for another word that is typed between them. */
export function withoutBlanks(text: string, { start, end }: StatementSpan): StatementSpan {
  if (start === end) return { start, end }
  const isSingle = (place: number) => /^\S\s\S$/.test(text.slice(place - 1, place + 2))
  return { start: isSingle(start) ? start + 1 : start, end: isSingle(end - 1) ? end - 1 : end }
}
