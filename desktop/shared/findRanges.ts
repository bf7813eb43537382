import type { StatementSpan } from './statementSpan'

/** Every place where the query stands in the text, in any letter case. */
export function findRanges(text: string, query: string): StatementSpan[] {
  if (!query) return []
  const literal = query.replace(/[\\^$.*+?()[\]{}|/]/g, '\\$&')
  return [...text.matchAll(new RegExp(literal, 'giu'))].map(({ index, 0: hit }) => ({
    start: index,
    end: index + hit.length,
  }))
}
