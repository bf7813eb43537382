import { useSyncExternalStore } from 'react'
import type { Drafts } from './Drafts'

/** What is being written in a field, whatever else is opened meanwhile, and what writes it. */
export function useBegunText(drafts: Drafts<string>, key: string) {
  const text = useSyncExternalStore(drafts.subscribe, () => drafts.get(key) ?? '')
  const write = (change: (text: string) => string) => {
    const next = change(drafts.get(key) ?? '')
    if (next) drafts.set(key, next)
    else drafts.remove(key)
  }
  return [text, write] as const
}
