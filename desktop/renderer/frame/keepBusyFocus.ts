import { giveFocusBack } from './dialogs/returnFocus'

/**
 * A control that is disabled while it works loses the focus. It gets the focus back as soon as it can
 * be used again, unless the person has gone on meanwhile.
 */
export function keepBusyFocus(): () => void {
  let busy: Element | undefined
  const observer = new MutationObserver(() => {
    if (document.activeElement?.matches(':disabled')) busy = document.activeElement
    if (!busy || busy.matches(':disabled')) return
    giveFocusBack(busy)
    busy = undefined
  })
  observer.observe(document, { subtree: true, attributeFilter: ['disabled'] })
  return () => observer.disconnect()
}
