import { type FocusEvent, useLayoutEffect, useRef } from 'react'
import { wordsOf } from './drawnTurns'
import type { ReaderPane } from './ReaderPane'

/** When a label, a note or a tool goes that had the focus, or is hidden, the words beside it take it over. */
export function useFocusInTurns(pane: ReaderPane) {
  const focused = useRef<Element>(null)
  useLayoutEffect(() => {
    const { activeElement, body } = document
    const last = focused.current
    // What is hidden keeps the focus until the page is painted.
    const isLost = activeElement === body || activeElement === last
    if (!last || !isLost || last.checkVisibility()) return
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
