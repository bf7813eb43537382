import type { Annotation } from '../../../shared/coding/annotations'
import type { Code } from '../../../shared/coding/codes'
import { finder } from '../../../shared/plain/finder'
import { extractsWith } from '../../coding/extractsWith'

export const LISTS = {
  all: 'All codes',
  nodef: 'Needing definitions',
  noextracts: 'Without passages',
}

export interface CodeFilters {
  search: string
  list: keyof typeof LISTS
  /** Name of a linked theme; empty for all. */
  theme: string
}

export const NO_FILTERS: CodeFilters = { search: '', list: 'all', theme: '' }

/** What codes link to, each name once. */
export const linkedThemes = (codes: readonly Code[]): string[] =>
  [...new Set(codes.map(({ linked_theme }) => linked_theme))].filter(Boolean).sort()

/** The filters that count: a theme that no code links to any more hides nothing. */
export const offeredFilters = (filters: CodeFilters, themes: readonly string[]): CodeFilters =>
  themes.includes(filters.theme) ? filters : { ...filters, theme: '' }

export function shownCodes(
  codes: readonly Code[],
  annotations: readonly Annotation[] | undefined,
  { search, list, theme }: CodeFilters,
): Code[] {
  const isFound = finder(search)
  const isListed = {
    all: () => true,
    nodef: (code: Code) => !code.short_definition.trim(),
    noextracts: (code: Code) => extractsWith(annotations, code.id).length === 0,
  }[list]
  return codes.filter(
    (code) => isFound(code.name) && isListed(code) && (!theme || code.linked_theme === theme),
  )
}
