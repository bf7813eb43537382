import { useEffect, useEffectEvent } from 'react'

declare global {
  interface WindowEventMap {
    'kw-project-cover-change': Event
  }
}

/** Says that a study has another cover. What the page has of it follows by itself. */
export const announceProjectChange = () => dispatchEvent(new Event('kw-project-cover-change'))

export function useProjectChanges(changed: () => void): void {
  const hear = useEffectEvent(changed)
  useEffect(() => {
    const listener = () => hear()
    addEventListener('kw-project-cover-change', listener)
    return () => removeEventListener('kw-project-cover-change', listener)
  }, [])
}
