import { useEffect } from 'react'
import type { Drafts } from './Drafts'

/** For a box that stays open until its words are saved or given up: only a power cut leaves any of them behind. */
export function useKeptWhileOpen<Value>(
  drafts: Drafts<Value>,
  key: string,
  /** None while there is nothing to lose. */
  written: Value | undefined,
): void {
  useEffect(() => {
    if (written === undefined) drafts.remove(key)
    else drafts.set(key, written)
  }, [drafts, key, written])
  useEffect(() => () => drafts.remove(key), [drafts, key])
}
