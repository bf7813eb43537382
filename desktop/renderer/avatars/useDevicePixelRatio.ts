import { useSyncExternalStore } from 'react'

const listeners = new Set<() => void>()
let stopWatching: (() => void) | undefined

const currentRatio = (): number => window.devicePixelRatio || 1

/** A query only knows one ratio, so each change needs a new one. */
function watch(): void {
  const query = matchMedia(`(resolution: ${currentRatio()}dppx)`)
  const changed = () => {
    watch()
    for (const tell of listeners) tell()
  }
  query.addEventListener('change', changed, { once: true })
  stopWatching = () => query.removeEventListener('change', changed)
}

function subscribe(tell: () => void): () => void {
  if (listeners.size === 0) watch()
  listeners.add(tell)
  return () => {
    listeners.delete(tell)
    if (listeners.size === 0) stopWatching?.()
  }
}

/** Changes when the window moves to another screen or the page is zoomed. */
export const useDevicePixelRatio = (): number => useSyncExternalStore(subscribe, currentRatio)
