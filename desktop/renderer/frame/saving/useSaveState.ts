import { useSyncExternalStore } from 'react'
import type { SaveQueue, SaveState } from './createSaveQueue'

/** How far a queue is with one key, or with all of them. */
export const useSaveState = (
  saves: Pick<SaveQueue<unknown>, 'getState' | 'subscribe'>,
  key?: string,
): SaveState => useSyncExternalStore(saves.subscribe, () => saves.getState(key))
