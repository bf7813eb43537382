import { type RefObject, useEffect } from 'react'
import { isInMenuOrDialog } from '../../layout/somethingOpen'

/** The type of a personal theme that is dragged. */
export const PET_DRAG = 'text/kw-case-pet-id'

/** Where a wheel has something of its own to turn. */
const OWN_WHEEL = '[data-material-scroll], select, textarea, input[type="range"]'
const LINE = 16

/** Pixels from the edge of a pane where a drag scrolls it, and how many a second at the very edge. */
const ZONE = 56
const FASTEST = 600
/** Milliseconds between two frames, at most: a late one doesn't make the pane jump. */
const LONGEST_FRAME = 40
const FIRST_FRAME = 16

/**
 * Makes a screen one surface although only its panes scroll, those with `data-material-scroll`: a wheel turned beside
 * them scrolls the nearest, and a personal theme held near the edge of one scrolls that.
 */
export function useMaterialScroll(host: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    const { current: screen } = host
    if (!screen) return
    const stops = new AbortController()
    const { signal } = stops
    const wheel = (event: WheelEvent) => scrollByWheel(screen, event)
    screen.addEventListener('wheel', wheel, { passive: false, signal })
    scrollByDrag(screen, signal)
    return () => stops.abort()
  }, [host])
}

function nearestPane(screen: HTMLElement, x: number): HTMLElement | undefined {
  const panes = [...screen.querySelectorAll<HTMLElement>('[data-material-scroll]')]
  const distances = panes
    .filter(({ clientWidth, clientHeight }) => clientWidth > 0 && clientHeight > 0)
    .map((pane) => {
      const { left, right } = pane.getBoundingClientRect()
      return { pane, distance: Math.max(left - x, x - right, 0) }
    })
  // The first stays before the others that are as near.
  return distances.sort((a, b) => a.distance - b.distance)[0]?.pane
}

function scrollByWheel(screen: HTMLElement, event: WheelEvent): void {
  const { ctrlKey, deltaX, deltaY, deltaMode, clientX, target } = event
  if (ctrlKey || deltaY === 0 || Math.abs(deltaX) > Math.abs(deltaY)) return
  if (target instanceof Element && (target.closest(OWN_WHEEL) || isInMenuOrDialog(target))) return
  const pane = nearestPane(screen, clientX)
  if (!pane) return
  event.preventDefault()
  const units: Record<number, number> = {
    [WheelEvent.DOM_DELTA_PIXEL]: 1,
    [WheelEvent.DOM_DELTA_LINE]: LINE,
    [WheelEvent.DOM_DELTA_PAGE]: pane.clientHeight,
  }
  pane.scrollBy({ top: deltaY * (units[deltaMode] ?? 1), behavior: 'instant' })
}

/** Pixels a second, upwards below 0. */
function edgeSpeed({ top, bottom }: { top: number; bottom: number }, y: number): number {
  const zone = Math.min(ZONE, (bottom - top) / 4)
  if (y - top < zone) return -FASTEST * (1 - (y - top) / zone)
  return bottom - y < zone ? FASTEST * (1 - (bottom - y) / zone) : 0
}

function scrollByDrag(screen: HTMLElement, signal: AbortSignal): void {
  let pane: HTMLElement | undefined
  let speed = 0
  let frame = 0
  let last: number | undefined

  function stop() {
    cancelAnimationFrame(frame)
    frame = 0
    last = undefined
    pane = undefined
  }
  function step(now: number) {
    if (!pane?.isConnected) return stop()
    const passed = last === undefined ? FIRST_FRAME : Math.min(now - last, LONGEST_FRAME)
    pane.scrollTop += (speed * passed) / 1000
    last = now
    frame = requestAnimationFrame(step)
  }
  function drag({ dataTransfer, clientX: x, clientY: y }: DragEvent) {
    if (!dataTransfer?.types.includes(PET_DRAG)) return
    const nearest = nearestPane(screen, x)
    const box = nearest?.getBoundingClientRect()
    const isInside = box && x >= box.left && x <= box.right && y >= box.top && y <= box.bottom
    speed = isInside ? edgeSpeed(box, y) : 0
    if (speed === 0) return stop()
    pane = nearest
    if (frame === 0) frame = requestAnimationFrame(step)
  }
  screen.addEventListener('dragover', drag, { signal })
  screen.addEventListener(
    'dragleave',
    ({ relatedTarget }) => !screen.contains(relatedTarget as Node | null) && stop(),
    { signal },
  )
  for (const end of ['drop', 'dragend']) {
    document.addEventListener(end, stop, { capture: true, signal })
  }
  addEventListener('blur', stop, { signal })
  signal.addEventListener('abort', stop)
}
