import { useSyncExternalStore } from 'react'

const REDUCED = '(prefers-reduced-motion: reduce)'

export const prefersReducedMotion = (): boolean => matchMedia(REDUCED).matches

/** For what moves for as long as it is shown. */
export const useReducedMotion = (): boolean =>
  useSyncExternalStore(followMotion, prefersReducedMotion)

function followMotion(changed: () => void): () => void {
  const query = matchMedia(REDUCED)
  query.addEventListener('change', changed)
  return () => query.removeEventListener('change', changed)
}
