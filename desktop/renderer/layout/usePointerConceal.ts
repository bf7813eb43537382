import { type RefObject, useEffect, useEffectEvent } from 'react'
import { takesTyping } from '../frame/takesTyping'
import { Delay } from './Delay'
import { within } from './nearEdge'

const CONCEAL_GRACE_MS = 450

/** Someone types in it, or one of its menus is open. */
function inUse(panel: HTMLElement): boolean {
  const { activeElement } = document
  const typing = panel.contains(activeElement) && takesTyping(activeElement)
  return typing || panel.querySelector('[aria-expanded="true"]') !== null
}

/** Hides a panel that the pointer brought out, once the pointer has stayed away from it. */
export function usePointerConceal(
  panelRef: RefObject<HTMLElement | null>,
  active: boolean,
  conceal: () => void,
): void {
  const hide = useEffectEvent(conceal)
  useEffect(() => {
    if (!active) return
    const delay = new Delay()
    const afterEvent = new Delay()
    let away = false
    const free = () => away && panelRef.current !== null && !inUse(panelRef.current)
    const begin = () => delay.begin(CONCEAL_GRACE_MS, () => free() && hide())

    function move({ clientX, clientY, pointerType, buttons }: PointerEvent) {
      const panel = panelRef.current
      if (pointerType === 'touch' || !panel) return
      away = !within(panel.getBoundingClientRect(), clientX, clientY)
      if (buttons === 0 && free()) begin()
      else delay.stop()
    }
    // The element that takes the focus next has it only after this event.
    const leaveField = () => away && afterEvent.begin(0, () => free() && begin())

    addEventListener('pointermove', move, { passive: true })
    document.addEventListener('focusout', leaveField)
    return () => {
      delay.stop()
      afterEvent.stop()
      removeEventListener('pointermove', move)
      document.removeEventListener('focusout', leaveField)
    }
  }, [active, panelRef])
}
