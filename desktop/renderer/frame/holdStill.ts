import { flushSync } from 'react-dom'

/** What scrolls an element up and down, if it can be scrolled now. */
export function scrollerOf(element: Element | null): Element | undefined {
  for (let at = element; at && at !== document.documentElement; at = at.parentElement) {
    const scrolls = ['auto', 'scroll'].includes(getComputedStyle(at).overflowY)
    if (scrolls && at.scrollHeight > at.clientHeight) return at
  }
  return undefined
}

/** Changes the page around a control that was pressed, and leaves the control where it is in the window. */
export function holdStill(control: Element, change: () => void): void {
  const { top } = control.getBoundingClientRect()
  flushSync(change)
  const scroller = scrollerOf(control)
  if (scroller) scroller.scrollTop += control.getBoundingClientRect().top - top
}
