import { useSyncExternalStore } from 'react'
import { prefersReducedMotion } from './prefersReducedMotion'

/** For what moves for as long as it is shown. */
export const useReducedMotion = (): boolean =>
  useSyncExternalStore(followMotion, prefersReducedMotion)

function followMotion(changed: () => void): () => void {
  const query = matchMedia('(prefers-reduced-motion: reduce)')
  query.addEventListener('change', changed)
  return () => query.removeEventListener('change', changed)
}
