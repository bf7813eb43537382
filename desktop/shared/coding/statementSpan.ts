import type { FamiliarisationNote } from '../studio/methodWorkspace'
import type { Annotation } from './annotations'

/** Characters of one turn's text in UTF-16 units, end exclusive. */
export interface StatementSpan {
  start: number
  end: number
}

export type Quotation = Pick<Annotation, 'quote' | 'quote_start' | 'quote_end'>

/** Where the words stood when they were saved, if they still stand there. */
export function savedSpan(quotation: Quotation, text: string): StatementSpan | undefined {
  const { quote, quote_start: start, quote_end: end } = quotation
  if (!Number.isInteger(start) || !Number.isInteger(end)) return undefined
  const span = { start, end } as StatementSpan
  const fits = 0 <= span.start && span.start < span.end && span.end <= text.length
  return fits && text.slice(start, end) === quote ? span : undefined
}

/** Where words were taken out that the text says elsewhere too, or the only word of a quotation, until another is typed there. */
export const emptiedPlace = ({
  quote_start: start,
  quote_end: end,
}: Quotation): StatementSpan | undefined =>
  start !== undefined && start === end ? { start, end } : undefined

/** Where a quotation stands in the text now: its saved place, else the only one that has its words. */
export function findSpan(
  quotation: Quotation,
  text: string,
): StatementSpan | 'missing' | 'ambiguous' {
  if (emptiedPlace(quotation)) return 'missing'
  return savedSpan(quotation, text) ?? onlyOccurrence(quotation.quote, text)
}

function onlyOccurrence(quote: string, text: string): StatementSpan | 'missing' | 'ambiguous' {
  const start = quote ? text.indexOf(quote) : -1
  if (start < 0) return 'missing'
  // Overlapping occurrences count: "aa" stands twice in "aaa".
  return text.includes(quote, start + 1) ? 'ambiguous' : { start, end: start + quote.length }
}

/** The same for whoever needn't know why there is none. */
export function resolveStatementSpan(
  quotation: Quotation,
  text: string,
): StatementSpan | undefined {
  const found = findSpan(quotation, text)
  return typeof found === 'string' ? undefined : found
}

/** Where the words of a reading note stand in the text now. */
export const resolveNoteSpan = (
  { quote = '', start, end }: Pick<FamiliarisationNote, 'quote' | 'start' | 'end'>,
  text: string,
): StatementSpan | undefined =>
  resolveStatementSpan({ quote, quote_start: start, quote_end: end }, text)

/** Blanks around all that was said don't count. Words that are gone leave the whole turn. */
export const isWholeTurnSpan = (span: StatementSpan | undefined, text: string): boolean =>
  !span || text.slice(span.start, span.end).trim() === text.trim()

/**
 * The same words in the pseudonymised text. None when they don't stand there, because that text was
 * made with another list of names.
 */
export function spanInAnonymised(
  text: string,
  span: StatementSpan,
  anonymisedText: string,
  anonymise: (text: string) => string,
): StatementSpan | undefined {
  const start = anonymise(text.slice(0, span.start)).length
  const phrase = anonymise(text.slice(span.start, span.end))
  const end = start + phrase.length
  return anonymisedText.slice(start, end) === phrase ? { start, end } : undefined
}
