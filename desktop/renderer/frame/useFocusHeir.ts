import { type FocusEvent, useLayoutEffect, useRef } from 'react'

/**
 * For a part whose controls come and go with the work: when the one with the focus goes, or is hidden, its heir takes
 * the focus over.
 */
export function useFocusHeir(findHeir: (gone: Element) => HTMLElement | null | undefined) {
  const focused = useRef<Element>(null)
  const group = useRef<HTMLFieldSetElement>(null)

  // Leaving by hand is a blur; a control that was taken away is not. One that is busy may still go, or come back.
  useLayoutEffect(() => {
    const { activeElement, body } = document
    const last = focused.current
    // What is hidden keeps the focus until the page is painted.
    const isLost = activeElement === body || activeElement === last
    if (!last || !isLost || last.checkVisibility()) return
    // Its neighbours can't take the focus before they can be used.
    if (group.current?.isConnected && group.current.disabled) return
    focused.current = null
    findHeir(last)?.focus({ preventScroll: true })
  })

  return {
    onFocus({ target }: FocusEvent) {
      focused.current = target
      group.current = target.closest('fieldset')
    },
    onBlur({ target }: FocusEvent) {
      if (!target.matches(':disabled')) focused.current = null
    },
  }
}
