import { useSyncExternalStore } from 'react'
import { composerDrafts, draftText } from './composerDrafts'
import { begunOn, draftKey } from './composing'
import { type Page, type PageComposer, usePage } from './Page'

const REFUSED = 'This could not be saved. What you wrote is still here.'

/** What was written in a composer so far, and what became of the last attempt to keep it. */
export function useComposer(page: Page, composer: PageComposer) {
  const key = draftKey(page, composer)
  return {
    value: useSyncExternalStore(composerDrafts.subscribe, () => draftText(key)),
    isBusy: usePage(page, (state) => key in state.keeping),
    error: usePage(page, (state) => (state.refused === key ? REFUSED : '')),
  }
}

/** What waits on a page to be written on. */
export function useBegun(page: Page) {
  // Each change of them, and of what is open, is looked at anew.
  useSyncExternalStore(composerDrafts.subscribe, () => composerDrafts.keys('').length)
  usePage(page, (state) => state.composer)
  usePage(page, (state) => state.keeping)
  return begunOn(page)
}
