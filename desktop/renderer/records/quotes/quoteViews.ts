import type { Annotation } from '../../../shared/coding/annotations'

export const VIEWS = {
  cards: 'Cards',
  table: 'Compact table',
  theme: 'By theme',
  participant: 'By participant',
  code: 'By code',
}

export type QuoteView = keyof typeof VIEWS

/** The heading that a quotation stands under; views without headings have none. */
export function headingOf(
  view: QuoteView,
  quotation: Annotation,
  codeNames: (quotation: Annotation) => string,
  whoSays: (quotation: Annotation) => string,
): string {
  if (view === 'theme') return quotation.theme || '(no theme)'
  if (view === 'participant') return whoSays(quotation)
  if (view === 'code') return quotation.code_ids.length > 0 ? codeNames(quotation) : '(uncoded)'
  return ''
}
