import { type FocusEvent, useLayoutEffect, useRef } from 'react'
import { wordsOf } from './drawnTurns'
import type { ReaderPane } from './ReaderPane'

/** When a label or a note goes that had the focus, the words beside it take it over. */
export function useFocusInTurns(pane: ReaderPane) {
  const focused = useRef<Element>(null)
  useLayoutEffect(() => {
    const isLost =
      document.activeElement === document.body && focused.current?.isConnected === false
    if (!isLost) return
    focused.current = null
    wordsOf(pane, pane.get().here)?.focus({ preventScroll: true })
  })
  return {
    onFocus({ target }: FocusEvent) {
      focused.current = target
    },
    // Only by hand: what is taken away isn't blurred.
    onBlur() {
      focused.current = null
    },
  }
}
