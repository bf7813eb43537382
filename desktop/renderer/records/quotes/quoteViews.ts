import type { Annotation } from '../../../shared/coding/annotations'

export const VIEWS = {
  cards: 'Cards',
  table: 'Compact table',
  theme: 'By theme',
  participant: 'By participant',
  code: 'By code',
}

export type QuoteView = keyof typeof VIEWS

/** The table has them all in sight, but only cards can be changed: who comes for that has an address with another view. */
export function viewIn(address: URLSearchParams): QuoteView {
  const view = address.get('view') ?? ''
  return Object.hasOwn(VIEWS, view) ? (view as QuoteView) : 'table'
}

/** What of a quotation can be a heading. */
type Names = Record<'code' | 'theme' | 'participant', (quotation: Annotation) => string>

/** The heading that a quotation stands under; views without headings have none. */
export function headingOf(view: QuoteView, quotation: Annotation, names: Names): string {
  if (view === 'theme') return names.theme(quotation) || '(no theme)'
  if (view === 'participant') return names.participant(quotation)
  if (view === 'code') return quotation.code_ids.length > 0 ? names.code(quotation) : '(uncoded)'
  return ''
}
