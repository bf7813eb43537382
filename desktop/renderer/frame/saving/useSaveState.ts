import { useSyncExternalStore } from 'react'
import type { SaveQueue, SaveState } from './createSaveQueue'
import { stateOfProject, subscribeToUnsaved } from './unsavedWork'

/** How far a queue is with one key, or with all of them. */
export const useSaveState = (
  saves: Pick<SaveQueue<unknown>, 'getState' | 'subscribe'>,
  key?: string,
): SaveState => useSyncExternalStore(saves.subscribe, () => saves.getState(key))

/** How far all that waits in a study is, whichever screen it was written on. */
export const useStudySaveState = (projectId: string): SaveState =>
  useSyncExternalStore(subscribeToUnsaved, () => stateOfProject(projectId))
