import { useEffect, useSyncExternalStore } from 'react'
import { friendlyError } from '../errorWords'
import type { SaveQueue } from './createSaveQueue'

interface Unsaved<Value> {
  /** The latest value that may not be stored yet, to be shown over what is. */
  value: Value | undefined
  /** Why it could not be written, for the person at the screen. */
  error: string | undefined
}

/** What a queue still has to write under a key. It is written at once when the part that shows it is left. */
export function useUnsaved<Value>(saves: SaveQueue<Value>, key: string): Unsaved<Value> {
  const value = useSyncExternalStore(saves.subscribe, () => saves.peek(key))
  const failure = useSyncExternalStore(saves.subscribe, () => saves.getError(key))
  useEffect(() => () => void saves.flush(key), [saves, key])
  return { value, error: failure === undefined ? undefined : friendlyError(failure) }
}
