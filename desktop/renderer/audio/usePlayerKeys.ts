import { useEffect, useEffectEvent } from 'react'
import { letterOf } from '../frame/letterOf'

/** What keys belong to first: whatever is typed into, pressed or chosen from. A timeline only takes arrows. */
const TAKES_KEYS = [
  ...['input:not([type="range"])', 'textarea', 'select', 'button', 'a', 'summary'],
  '[contenteditable]:not([contenteditable="false"])',
  '[role]:not([role="region"], [role="main"], [role="article"])',
].join()
/** Words that a reading screen has selected, and the card that codes them. */
const HOLDS_KEYS = '[data-selection], [data-kw-annotator]'

type KeyActions = Partial<Record<string, (() => void) | undefined>>

/** Keys that work wherever the focus is, as long as they mean nothing else there. */
export function usePlayerKeys(active: boolean, actions: KeyActions): void {
  const press = useEffectEvent((event: KeyboardEvent) => {
    const action = actions[letterOf(event)]
    if (!action || event.defaultPrevented || event.repeat) return
    if (event.metaKey || event.ctrlKey || event.altKey) return
    if (event.target instanceof Element && event.target.closest(TAKES_KEYS)) return
    if (getSelection()?.isCollapsed === false || document.querySelector(HOLDS_KEYS)) return
    event.preventDefault()
    action()
  })
  useEffect(() => {
    if (!active) return
    const listener = (event: KeyboardEvent) => press(event)
    addEventListener('keydown', listener)
    return () => removeEventListener('keydown', listener)
  }, [active])
}
