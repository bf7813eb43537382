import { type RefObject, useLayoutEffect, useState } from 'react'
import { hasFocusWithin } from '../keepBusyFocus'
import { giveFocusBack } from './returnFocus'

/** When a part of the screen goes with the focus in it, that returns to where it was when the part came. */
export function useFocusReturn(part: RefObject<HTMLElement | null>): void {
  const [before] = useState(() => document.activeElement)
  useLayoutEffect(() => {
    const { current: shown } = part
    return () => {
      if (hasFocusWithin(shown)) giveFocusBack(before)
    }
  }, [part, before])
}
