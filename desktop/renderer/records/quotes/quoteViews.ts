import type { Annotation } from '../../../shared/coding/annotations'

export const VIEWS = {
  cards: 'Cards',
  table: 'Compact table',
  theme: 'By theme',
  participant: 'By participant',
  code: 'By code',
}

export type QuoteView = keyof typeof VIEWS

/** What of a quotation can be a heading. */
type Names = Record<'code' | 'theme' | 'participant', (quotation: Annotation) => string>

/** The heading that a quotation stands under; views without headings have none. */
export function headingOf(view: QuoteView, quotation: Annotation, names: Names): string {
  if (view === 'theme') return names.theme(quotation) || '(no theme)'
  if (view === 'participant') return names.participant(quotation)
  if (view === 'code') return quotation.code_ids.length > 0 ? names.code(quotation) : '(uncoded)'
  return ''
}
