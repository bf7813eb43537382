/*
 * Keeps the position of a floating panel and hands back that place with the handlers that move it.
 * The place is set once before the first paint, then changed by dragging, arrow keys and window
 * resizes. Moves go through a looser limit that lets part of the panel leave the window, while a
 * resize pulls it back into view as far as it fits.
 */
import {
  type KeyboardEvent,
  type PointerEvent,
  type RefObject,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useState,
} from 'react'
import { clamp } from '../../shared/plain/clamp'
import { lift, lower } from '../frame/dialogs/topLayer'

type Place = { x: number; y: number }

/** How much of the panel stays in the window at either side, and of its top below. */
const SIDE_IN_VIEW = 96
const TOP_IN_VIEW = 48
const ABOVE = 8

const STEP = 24
const LONG_STEP = 64
const ARROWS: Record<string, Place> = {
  ArrowLeft: { x: -1, y: 0 },
  ArrowRight: { x: 1, y: 0 },
  ArrowUp: { x: 0, y: -1 },
  ArrowDown: { x: 0, y: 1 },
}

/**
 * In a window 1000 wide, a panel 300 wide may have its left edge from 96 - 300 = -204 up to 904,
 * so 96 pixels stay in reach at either side.
 */
const clamped = ({ x, y }: Place, panel: HTMLElement): Place => ({
  x: clamp(x, SIDE_IN_VIEW - panel.offsetWidth, innerWidth - SIDE_IN_VIEW),
  y: clamp(y, ABOVE, innerHeight - TOP_IN_VIEW),
})

/** All of it in view, as far as the window has room for it. */
const whole = ({ x, y }: Place, panel: HTMLElement): Place => ({
  x: clamp(x, ABOVE, Math.max(ABOVE, innerWidth - panel.offsetWidth - ABOVE)),
  y: clamp(y, ABOVE, Math.max(ABOVE, innerHeight - panel.offsetHeight - ABOVE)),
})

/** A panel over the page that people move. It has no place until it is laid out: show it then. */
export function useMovablePanel(panelRef: RefObject<HTMLElement | null>) {
  const [place, setPlace] = useState<Place>()

  const moveTo = (next: Place) => panelRef.current && setPlace(clamped(next, panelRef.current))

  useLayoutEffect(() => {
    const panel = panelRef.current
    if (!panel) return
    lift(panel, '')
    const middle = {
      x: Math.round((innerWidth - panel.offsetWidth) / 2),
      y: Math.round(Math.max(16, (innerHeight - panel.offsetHeight) / 2)),
    }
    setPlace(clamped(middle, panel))
    return () => lower(panel)
  }, [panelRef])

  // An effect event reads the latest place, so the listener below can be added once and never work
  // with an old one.
  const resized = useEffectEvent(
    () => place && panelRef.current && setPlace(whole(place, panelRef.current)),
  )
  useEffect(() => {
    addEventListener('resize', resized)
    return () => removeEventListener('resize', resized)
  }, [])

  function drag(press: PointerEvent<HTMLElement>) {
    if (press.button !== 0 || !place) return
    press.preventDefault()
    // Counted from the place and pointer at the press, not from the last move: a panel at 100,
    // pressed at 300 and followed to 350, stands at 150.
    const follow = ({ clientX, clientY }: globalThis.PointerEvent) =>
      moveTo({ x: place.x + clientX - press.clientX, y: place.y + clientY - press.clientY })
    // One abort takes away the move listener and both end listeners together.
    const release = new AbortController()
    const { signal } = release
    addEventListener('pointermove', follow, { signal })
    for (const end of ['pointerup', 'pointercancel']) {
      addEventListener(end, () => release.abort(), { signal })
    }
  }

  function pressArrow(press: KeyboardEvent) {
    const direction = ARROWS[press.key]
    if (!direction || !place) return
    press.preventDefault()
    const step = press.shiftKey ? LONG_STEP : STEP
    moveTo({ x: place.x + direction.x * step, y: place.y + direction.y * step })
  }

  return { place, drag, pressArrow }
}
