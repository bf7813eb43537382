import { useSyncExternalStore } from 'react'
import { composerDrafts } from './composerDrafts'
import { draftKey } from './composing'
import { type Page, type PageComposer, usePage } from './Page'

const REFUSED = 'This could not be saved. What you wrote is still here.'

/** What was written in a composer so far, and what became of the last attempt to keep it. */
export function useComposer(page: Page, composer: PageComposer) {
  const key = draftKey(page, composer)
  return {
    value: useSyncExternalStore(composerDrafts.subscribe, () => composerDrafts.get(key) ?? ''),
    isBusy: usePage(page, (state) => state.keeping.includes(key)),
    error: usePage(page, (state) => (state.refused === key ? REFUSED : '')),
  }
}
