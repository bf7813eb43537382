import { type RefObject, useLayoutEffect, useState } from 'react'

/** Whether an element is too low for its words. */
export const isCut = (element: Element): boolean => element.scrollHeight > element.clientHeight + 1

/** The same as it changes. */
export function useIsCut(element: RefObject<HTMLElement | null>, words: string): boolean {
  const [isTooLow, setTooLow] = useState(false)
  // biome-ignore lint/correctness/useExhaustiveDependencies: other words can need more room in the same height.
  useLayoutEffect(() => {
    const shown = element.current
    if (!shown) return setTooLow(false)
    const measure = () => setTooLow(isCut(shown))
    measure()
    const observer = new ResizeObserver(measure)
    observer.observe(shown)
    return () => observer.disconnect()
  }, [element, words])
  return isTooLow
}
