import type { SaveQueue } from './createSaveQueue'

/** Closing or reloading the page is held, and asked about, while anything here isn't saved. */
export function holdWindowFor(saves: Pick<SaveQueue<unknown>, 'getState' | 'flush'>): void {
  addEventListener('beforeunload', (event) => {
    if (saves.getState() === 'saved') return
    event.preventDefault()
    void saves.flush()
  })
}
