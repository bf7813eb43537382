import { type RefObject, useEffect, useState } from 'react'

/** Whether an element has ever come into view, or as near to it as the margin says. */
export function useSeen(element: RefObject<Element | null>, scrollMargin: string): boolean {
  const [isSeen, setSeen] = useState(false)
  useEffect(() => {
    if (isSeen || !element.current) return
    const see = (entries: IntersectionObserverEntry[]) => {
      if (entries.some(({ isIntersecting }) => isIntersecting)) setSeen(true)
    }
    const observer = new IntersectionObserver(see, { scrollMargin })
    observer.observe(element.current)
    return () => observer.disconnect()
  }, [element, scrollMargin, isSeen])
  return isSeen
}
