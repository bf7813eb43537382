/** Set from a dialog's answer until the focus is back, so that a dialog that follows can take it over. */
let onItsWay: { target: Element | null } | undefined

const FOCUSABLE = '[tabindex], button, a[href], input, select, textarea, summary'

/** What has the focus, or is just getting it back. */
export const focusedNow = (): Element | null =>
  onItsWay ? onItsWay.target : document.activeElement

/** Where the focus belongs once the dialog that is being opened has closed. */
export function returnTarget(): Element | null {
  const target = focusedNow()
  onItsWay = undefined
  return target
}

/** Gives the focus back on the next turn, unless something else has taken it by then. */
export function giveFocusBack(target: Element | null): void {
  const way = { target }
  onItsWay = way
  setTimeout(() => {
    if (onItsWay !== way) return
    onItsWay = undefined
    const { activeElement, body } = document
    if (target === body || (activeElement && activeElement !== body)) return
    const place = target?.isConnected
      ? target
      : (drawnAnew(target) ?? openerOf(target) ?? document.querySelector('main :is(h1, h2)'))
    if (!(place instanceof HTMLElement || place instanceof SVGElement)) return
    if (!place.matches(FOCUSABLE)) place.tabIndex = -1
    if (place.matches(':disabled')) giveFocusOnceEnabled(place)
    else place.focus({ preventScroll: true })
  })
}

/** The control that now stands for one that went as its part of the screen was made again. */
function drawnAnew(gone: Element | null): Element | undefined {
  const name = gone?.getAttribute('aria-label')
  if (!gone || !name) return undefined
  const [first, second] = document.querySelectorAll(
    `main ${gone.localName}[aria-label="${CSS.escape(name)}"]`,
  )
  return second ? undefined : first
}

/** What opens the popover that a control went with. */
const openerOf = (gone: Element | null): Element | null =>
  document.getElementById(`${gone?.closest('[role="dialog"]')?.id}-opener`)

/** A button that asked for something is disabled as long as the answer is being carried out. */
function giveFocusOnceEnabled(button: Element): void {
  const observer = new MutationObserver(() => {
    if (button.matches(':disabled')) return
    observer.disconnect()
    giveFocusBack(button)
  })
  observer.observe(button, { attributeFilter: ['disabled'] })
}
