import { type RefObject, useEffect, useRef } from 'react'
import { controlsIn } from './controlsIn'

/** Another view has taken the place of the one with the focus in it: the focus goes on to its first control. */
export function useFocusInView(part: RefObject<HTMLElement | null>, view: string): void {
  const shown = useRef(view)
  useEffect(() => {
    if (shown.current === view) return
    shown.current = view
    if (document.activeElement === document.body) {
      controlsIn(part.current)[0]?.focus({ preventScroll: true })
    }
  }, [part, view])
}
