import { type RefObject, useEffect, useState } from 'react'
import { useLocation } from 'react-router'

/** What the screen calls itself in its heading, as soon as that is there. Another path is another screen. */
export function useScreenName(main: RefObject<HTMLElement | null>): string {
  const { pathname } = useLocation()
  const [name, setName] = useState('')
  // biome-ignore lint/correctness/useExhaustiveDependencies: the path is what makes a screen new.
  useEffect(() => {
    const { current: screen } = main
    if (!screen) return
    const read = () => {
      const heading = screen.querySelector('h1')?.textContent?.trim()
      if (!heading) return
      setName(heading)
      observer.disconnect()
    }
    const observer = new MutationObserver(read)
    observer.observe(screen, { childList: true, subtree: true, characterData: true })
    read()
    return () => observer.disconnect()
  }, [main, pathname])
  return name
}
