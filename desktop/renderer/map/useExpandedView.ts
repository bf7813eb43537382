import { type KeyboardEvent, type RefObject, useLayoutEffect, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { wrapTab } from '../frame/controlsIn'
import { lift, lower } from '../frame/dialogs/topLayer'

/** Lets a part of the screen fill the window for a while. `button` is the one that does it. */
export function useExpandedView(part: RefObject<HTMLElement | null>) {
  const [isExpanded, setExpanded] = useState(false)
  const button = useRef<HTMLButtonElement>(null)

  useLayoutEffect(() => {
    const { current: surface } = part
    if (!isExpanded || !surface || !lift(surface, 'backdrop')) return
    const wake = silenceAround(surface)
    return () => {
      wake()
      lower(surface)
      surface.popover = null
    }
  }, [isExpanded, part])
  function toggle() {
    // The button is another one in each view.
    flushSync(() => setExpanded(!isExpanded))
    button.current?.focus({ preventScroll: true })
  }

  /** Keys that nothing inside has taken. */
  function pressKey(event: KeyboardEvent) {
    if (!isExpanded || event.defaultPrevented) return
    wrapTab(event, part.current)
    if (event.key !== 'Escape') return
    event.preventDefault()
    event.stopPropagation()
    toggle()
  }
  return { isExpanded, toggle, button, pressKey }
}

/** Nothing around the surface can be reached, but for dialogs that come later. Answers how to undo that. */
function silenceAround(surface: HTMLElement): () => void {
  const silenced: HTMLElement[] = []
  for (let inside: Element = surface; inside.parentElement; inside = inside.parentElement) {
    for (const beside of inside.parentElement.children) {
      if (beside === inside || !(beside instanceof HTMLElement) || beside.inert) continue
      beside.inert = true
      silenced.push(beside)
    }
    if (inside.parentElement === document.body) break
  }
  return () => {
    for (const element of silenced) element.inert = false
  }
}
