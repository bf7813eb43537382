import { searchPattern } from '../plain/textPattern'
import type { StatementSpan } from './statementSpan'

/** Every place where the query stands in the text, in any letter case and however it was written. */
export function findRanges(text: string, query: string): StatementSpan[] {
  if (!query) return []
  return [...text.matchAll(new RegExp(searchPattern(query), 'giu'))].map(({ index, 0: hit }) => ({
    start: index,
    end: index + hit.length,
  }))
}
