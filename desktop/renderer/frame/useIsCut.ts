import { type RefObject, useLayoutEffect, useState } from 'react'

/** Whether an element is too low for its words. */
export function useIsCut(element: RefObject<HTMLElement | null>, words: string): boolean {
  const [isCut, setCut] = useState(false)
  // biome-ignore lint/correctness/useExhaustiveDependencies: other words can need more room in the same height.
  useLayoutEffect(() => {
    const shown = element.current
    if (!shown) return setCut(false)
    const measure = () => setCut(shown.scrollHeight > shown.clientHeight + 1)
    measure()
    const observer = new ResizeObserver(measure)
    observer.observe(shown)
    return () => observer.disconnect()
  }, [element, words])
  return isCut
}
