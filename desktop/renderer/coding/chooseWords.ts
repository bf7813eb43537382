import type { StatementSpan } from '../../shared/coding/statementSpan'

/** Where the next word ends, after any blanks before it. */
export const wordEnd = (text: string, from: number): number =>
  from + (/^\s*\S*/.exec(text.slice(from))?.[0].length ?? 0)

/** Where the word before begins. */
export const wordStart = (text: string, from: number): number =>
  text.slice(0, from).replace(/\S*\s*$/, '').length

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
  const isForward = key === 'ArrowRight'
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
