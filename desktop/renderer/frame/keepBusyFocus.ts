import { giveFocusBack } from './dialogs/returnFocus'

/** The control that had the focus when it was disabled. */
let busy: Element | undefined

/** Whether the focus is in this part, or was when the control that had it began to work. */
export function hasFocusWithin(part: Element | null): boolean {
  const { activeElement, body } = document
  const focused = activeElement === body && busy ? busy : activeElement
  return part?.contains(focused) ?? false
}

/**
 * A control that is disabled while it works loses the focus. It gets the focus back as soon as it can
 * be used again, unless the person has gone on meanwhile.
 */
export function keepBusyFocus(): () => void {
  const observer = new MutationObserver(() => {
    if (document.activeElement?.matches(':disabled')) busy = document.activeElement
    if (!busy || busy.matches(':disabled')) return
    giveFocusBack(busy)
    busy = undefined
  })
  observer.observe(document, { subtree: true, attributeFilter: ['disabled'] })
  return () => observer.disconnect()
}
