import { type RefObject, useLayoutEffect, useState } from 'react'
import { hasFocusWithin } from '../keepBusyFocus'
import { focusedNow, giveFocusBack } from './returnFocus'

/**
 * When a part of the screen goes with the focus in it, that returns to where it was when the part came. If nothing had
 * it then, or what had it is gone, to where it came from later. `around` finds what takes the focus for all within it.
 */
export function useFocusReturn(part: RefObject<HTMLElement | null>, around?: string): void {
  const [before] = useState(() => {
    const focused = focusedNow()
    return (around && focused?.closest(around)) || focused
  })
  useLayoutEffect(() => {
    const { current: shown } = part
    let cameFrom: Element | undefined
    function enter({ relatedTarget }: FocusEvent) {
      if (relatedTarget instanceof Element && !shown?.contains(relatedTarget)) {
        cameFrom = relatedTarget
      }
    }
    shown?.addEventListener('focusin', enter)
    return () => {
      shown?.removeEventListener('focusin', enter)
      if (!hasFocusWithin(shown)) return
      const isThere = before?.isConnected && before !== document.body
      giveFocusBack(isThere || !cameFrom?.isConnected ? before : cameFrom)
    }
  }, [part, before])
}
