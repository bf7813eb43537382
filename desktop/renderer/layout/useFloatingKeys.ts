/*
 * While the sidebar floats, listens for keys and presses in the capture phase, ahead of the page's
 * own handlers. Escape closes an open panel of the sidebar first and the sidebar itself only when
 * none is open; a press outside closes it too. Nothing is listened to while it doesn't float.
 */
import { type RefObject, useEffect, useEffectEvent } from 'react'
import { wrapTab } from '../frame/controlsIn'
import { isInMenuOrDialog, questionOpen } from './somethingOpen'

const ESCAPE = { key: 'Escape', bubbles: true, cancelable: true }

/** Leads the keys, and a press elsewhere, while the sidebar lies over the page. Escape takes the innermost thing first. */
export function useFloatingKeys(
  sidebar: RefObject<HTMLElement | null>,
  floating: boolean,
  close: (how?: { focusBack: boolean }) => void,
): void {
  const pressEscape = useEffectEvent((event: KeyboardEvent) => {
    const opened = sidebar.current?.querySelector('[aria-expanded="true"][aria-controls]')
    const panel = document.getElementById(opened?.getAttribute('aria-controls') ?? '')
    // Focus inside the opened part means it gets the key itself. This also ends the round of the
    // Escape sent below, which passes this listener again with `opened` as its target.
    if ([opened, panel].some((part) => part?.contains(event.target as Node))) return
    if (!opened && questionOpen()) return
    event.preventDefault()
    event.stopPropagation()
    if (opened) opened.dispatchEvent(new KeyboardEvent('keydown', ESCAPE))
    else close()
  })
  const pressKey = useEffectEvent((event: KeyboardEvent) => {
    if (event.key === 'Escape' && !event.defaultPrevented) pressEscape(event)
    if (sidebar.current?.contains(document.activeElement)) wrapTab(event, sidebar.current)
  })
  const press = useEffectEvent(({ target }: PointerEvent) => {
    if (!(target instanceof Element) || sidebar.current?.contains(target)) return
    // The focus isn't given back, so that it can go to what was pressed.
    if (!isInMenuOrDialog(target)) close({ focusBack: false })
  })

  useEffect(() => {
    if (!floating) return
    addEventListener('keydown', pressKey, true)
    document.addEventListener('pointerdown', press, true)
    return () => {
      removeEventListener('keydown', pressKey, true)
      document.removeEventListener('pointerdown', press, true)
    }
  }, [floating])
}
