import type { StatementSpan } from '../../shared/coding/statementSpan'
import { readsLeftwards } from '../../shared/plain/readsLeftwards'
import { tokenise } from '../../shared/transcript/wordKeys'
import { sayAloud } from '../frame/sayAloud'

/** Where the next word ends, after any blanks before it. */
export const wordEnd = (text: string, from: number): number =>
  from + (tokenise(text.slice(from))[0]?.charEnd ?? text.length - from)

/** Where the word before begins. */
export const wordStart = (text: string, from: number): number =>
  tokenise(text.slice(0, from)).at(-1)?.charStart ?? 0

/** Whether an arrow leads on in a text, which in Arabic and Hebrew the left one does. */
export const leadsOn = (text: string, key: string): boolean =>
  key === (readsLeftwards(text) ? 'ArrowLeft' : 'ArrowRight')

const skipBlanks = (text: string, from: number): number => from + text.slice(from).search(/\S|$/)

interface ArrowPress {
  key: string
  altKey: boolean
}

/**
 * Shift with the arrows chooses whole words: one more or one fewer at the end or, with Alt, at the start. Answers
 * what is chosen then, if anything is.
 */
export function chooseWords(
  text: string,
  chosen: StatementSpan | undefined,
  { key, altKey }: ArrowPress,
): StatementSpan | undefined {
  const isForward = leadsOn(text, key)
  if (!chosen) {
    const start = skipBlanks(text, 0)
    return isForward && start < text.length ? { start, end: wordEnd(text, start) } : undefined
  }
  const { start, end } = chosen
  if (altKey) {
    const next = isForward ? skipBlanks(text, wordEnd(text, start)) : wordStart(text, start)
    return next < end ? { start: next, end } : chosen
  }
  if (isForward) return { start, end: wordEnd(text, end) }
  const shorter = text.slice(start, wordStart(text, end)).trimEnd().length
  return shorter > 0 ? { start, end: start + shorter } : undefined
}

/** Letters at each end of a long choice that are heard: one of the ends has just moved. */
const HEARD = 40

function bothEnds(words: string): string {
  if (words.length <= 2 * HEARD) return words
  return `${words.slice(0, wordEnd(words, HEARD))} … ${words.slice(wordStart(words, words.length - HEARD))}`
}

/** For whoever chooses by ear. */
export const sayChosen = (text: string, chosen: StatementSpan | undefined): void =>
  sayAloud(chosen ? `Chosen: ${bothEnds(text.slice(chosen.start, chosen.end))}` : 'Nothing chosen')
