import { useLayoutEffect } from 'react'
import { read, safeWrite } from '../../frame/pageStorage'

/** Brings what scrolls back to where it was left, once it is ready, and remembers where it is from then on. */
export function useKeptScroll(
  key: string,
  find: () => HTMLElement | null | undefined,
  isReady = true,
): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: what scrolls stays the same.
  useLayoutEffect(() => {
    if (!isReady) return
    const stops = new AbortController()
    const frame = requestAnimationFrame(() => {
      const area = find()
      if (!area) return
      const offset = Number(read(key))
      if (offset >= 0) area.scrollTop = offset
      // Not when it closes: by then it has been cut.
      const keep = () => safeWrite(key, String(area.scrollTop))
      area.addEventListener('scroll', keep, { signal: stops.signal, passive: true })
    })
    return () => {
      cancelAnimationFrame(frame)
      stops.abort()
    }
  }, [key, isReady])
}
