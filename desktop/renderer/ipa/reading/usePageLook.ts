/*
 * Gathers what the page's parts need for drawing into one memoised object, and hands the current
 * themes and interview to the page for its menus and actions.
 */
import { useInsertionEffect, useMemo } from 'react'
import { useTableLook } from '../table/useTableLook'
import type { OpenInterview } from '../useInterview'
import { isQuiet, type Page, usePage } from './Page'
import type { PageLook } from './PageLook'
import { useNotesHint } from './useNotesHint'

export function usePageLook(page: Page, open: OpenInterview, src: string | undefined): PageLook {
  const table = useTableLook(page.desk, open, src)
  const preferences = usePage(page, (state) => state.preferences)
  const pass = usePage(page, (state) => state.pass)
  const seen = usePage(page, (state) => (isQuiet(state) ? state.seen : undefined))
  // Without a dependency list this runs after each committed render, ahead of layout effects, so
  // those already find the new values on the page.
  useInsertionEffect(() => {
    page.pets = table.pets
    page.open = open
  })
  const who = open.meta.participant
  const hintAt = useNotesHint(page, open, table.askers)
  return useMemo(
    () => ({
      ...table,
      ...{ page, preferences, pass, who, hintAt },
      isFresh: seen && ((key: string) => !seen.has(key)),
    }),
    [table, page, preferences, pass, who, hintAt, seen],
  )
}
