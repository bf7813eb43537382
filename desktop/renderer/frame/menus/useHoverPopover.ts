import {
  type FocusEvent,
  type KeyboardEvent,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { controlsIn, wrapTab } from '../controlsIn'
import type { BesideOptions } from '../dialogs/placeBeside'
import { useTopLayer } from '../dialogs/useTopLayer'
import { useOutsidePress } from './useOutsidePress'

/** Milliseconds that the pointer rests on the trigger before the panel opens, and is away before it closes. */
const OPEN_AFTER = 140
const CLOSE_AFTER = 260

export type PopoverSide = 'right' | 'below'

/** On the right, the feet of panel and trigger are level. */
const BESIDE: Record<PopoverSide, BesideOptions> = {
  right: { side: 'right', align: 'end', gap: 8 },
  below: { align: 'either', gap: 8, tight: 'stay' },
}

interface PopoverBehaviour {
  side: PopoverSide
  hoverOpens: boolean
  focusOpens: boolean
  /** Something in it would be lost: only its own controls and Escape close it. */
  holds: boolean
}

const isOver = ({ clientX: x, clientY: y }: PointerEvent, element: Element | null) => {
  const box = element?.getBoundingClientRect()
  return !!box && x >= box.left && x <= box.right && y >= box.top && y <= box.bottom
}

const consume = (event: Pick<KeyboardEvent, 'preventDefault' | 'stopPropagation'>) => {
  event.preventDefault()
  event.stopPropagation()
}

/** One thing at a time that is to happen later, unless something else happens first. */
function useDelay() {
  const timer = useRef(0)
  const stay = () => clearTimeout(timer.current)
  function after(delay: number, action: () => void) {
    stay()
    timer.current = window.setTimeout(action, delay)
  }
  useEffect(() => () => clearTimeout(timer.current), [])
  return { stay, after }
}

/** Hears something on the whole page, before any part of it does. */
function usePageEvent<Name extends keyof WindowEventMap>(
  name: Name,
  isHeard: boolean,
  hear: (event: WindowEventMap[Name]) => void,
) {
  const heard = useEffectEvent(hear)
  useEffect(() => {
    if (!isHeard) return
    const listener = (event: WindowEventMap[Name]) => heard(event)
    addEventListener(name, listener, true)
    return () => removeEventListener(name, listener, true)
  }, [name, isHeard])
}

/** When a popover opens, stays and goes, by pointer and by keyboard. */
export function useHoverPopover({ side, hoverOpens, focusOpens, holds }: PopoverBehaviour) {
  const [open, setOpen] = useState(false)
  const trigger = useRef<HTMLButtonElement>(null)
  const panel = useRef<HTMLDivElement>(null)
  const content = useRef<HTMLDivElement>(null)
  const { stay, after } = useDelay()
  /** The last thing heard was a key: the panel then stays as long as it has the focus. */
  const byKeyboard = useRef(false)
  const pointerHeld = useRef(false)
  const focusOnOpen = useRef(false)
  const suppressFocus = useRef(false)

  const focusFirst = () => (controlsIn(content.current)[0] ?? controlsIn(panel.current)[0])?.focus()

  function show(focusInside = false) {
    stay()
    if (focusInside && open) focusFirst()
    else if (focusInside) focusOnOpen.current = true
    setOpen(true)
  }

  function close(returnFocus = true) {
    stay()
    focusOnOpen.current = false
    pointerHeld.current = false
    setOpen(false)
    if (!returnFocus) return
    suppressFocus.current = true
    trigger.current?.focus()
    suppressFocus.current = false
  }

  const leave = () =>
    after(CLOSE_AFTER, () => {
      const focused = document.activeElement
      const inPanel = panel.current?.contains(focused) === true
      const sticky = byKeyboard.current || !hoverOpens
      if (pointerHeld.current || (sticky && (inPanel || focused === trigger.current))) return
      if (!holds) close(inPanel)
    })

  function release(event: PointerEvent) {
    if (!pointerHeld.current) return
    pointerHeld.current = false
    if (!isOver(event, panel.current) && !isOver(event, trigger.current)) leave()
  }
  usePageEvent('pointerup', open, release)
  usePageEvent('pointercancel', open, release)
  // A press on the page beside it took the focus out, but left the panel open.
  usePageEvent('keydown', open && holds, (event) => {
    if (event.key !== 'Escape' || !(event.target as Element).matches('body, main')) return
    consume(event)
    close()
  })

  useOutsidePress(open && !holds, trigger, panel, () => close(false))
  useTopLayer(open, panel, trigger, BESIDE[side])
  // biome-ignore lint/correctness/useExhaustiveDependencies: once an opening, with the panel in its place.
  useLayoutEffect(() => {
    if (open && focusOnOpen.current) focusFirst()
    focusOnOpen.current = false
  }, [open])

  const triggerEvents = {
    onPointerEnter: () => hoverOpens && after(OPEN_AFTER, show),
    onPointerLeave: leave,
    onPointerMove: () => {
      byKeyboard.current = false
    },
    onFocus: (event: FocusEvent) => {
      if (event.target.matches(':focus-visible')) byKeyboard.current = true
      if (focusOpens && !suppressFocus.current) show()
    },
    onBlur: leave,
    onClick: () => show(),
    onKeyDown: (event: KeyboardEvent) => {
      byKeyboard.current = true
      const goesIn = event.key === 'ArrowDown' || (event.key === 'Tab' && !event.shiftKey && open)
      const closes = event.key === 'Escape' && open
      if (goesIn || closes) consume(event)
      if (goesIn) show(true)
      if (closes) close()
    },
  }
  const panelEvents = {
    onPointerEnter: stay,
    onPointerLeave: leave,
    onFocus: stay,
    onBlur: leave,
    onPointerDown: () => {
      pointerHeld.current = true
      byKeyboard.current = false
      stay()
    },
    onPointerMove: triggerEvents.onPointerMove,
    onKeyDown: (event: KeyboardEvent) => {
      byKeyboard.current = true
      wrapTab(event, panel.current)
      if (event.key !== 'Escape') return
      consume(event)
      close()
    },
  }
  return { open, show, close, trigger, panel, content, triggerEvents, panelEvents }
}
