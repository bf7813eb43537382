import { type RefObject, useLayoutEffect } from 'react'
import { type BesideOptions, type Box, placeBeside } from './placeBeside'
import { keepPlaced, lift, lower } from './topLayer'

type ElementRef = RefObject<HTMLElement | null>

/** What a panel stands beside: an element, or a place in the page that is asked for again as it moves. */
export interface Anchor {
  getBoundingClientRect(): Box
}

/** A point in the window, in pixels, for what opens at the pointer; `height` is kept free below it. */
export const anchorAt = (x: number, y: number, height = 0): { current: Anchor } => ({
  current: { getBoundingClientRect: () => new DOMRect(x, y, 0, height) },
})

const PLACED = ['position', 'margin', 'right', 'bottom', 'left', 'top', 'max-height', 'overflow-y']

function unplace(panel: HTMLElement): void {
  for (const name of PLACED) panel.style.removeProperty(name)
  delete panel.dataset.above
}

/** Answers a function that puts the panel beside its anchor as both are now. */
function placer(panel: HTMLElement, anchor: Anchor, options: BesideOptions): () => void {
  const { maxHeight } = getComputedStyle(panel)
  const limit = maxHeight.endsWith('px') ? Number.parseFloat(maxHeight) : Number.POSITIVE_INFINITY
  let last = ''
  return () => {
    const natural = panel.style.maxHeight
      ? panel.scrollHeight + panel.offsetHeight - panel.clientHeight
      : panel.offsetHeight
    const size = { width: panel.offsetWidth, height: Math.min(natural, limit) }
    const window = { width: innerWidth, height: innerHeight }
    const place = placeBeside(anchor.getBoundingClientRect(), size, window, options)
    const key = [place.left, place.top, place.maxHeight ?? '', place.above].join()
    if (key === last) return
    last = key
    const { style } = panel
    Object.assign(style, { position: 'fixed', margin: '0', right: 'auto', bottom: 'auto' })
    style.left = `${place.left}px`
    style.top = `${place.top}px`
    style.maxHeight = place.maxHeight === undefined ? '' : `${place.maxHeight}px`
    style.overflowY = place.maxHeight === undefined ? '' : 'auto'
    panel.toggleAttribute('data-above', place.above)
  }
}

/** Keeps a panel over the page, beside its anchor, for as long as it is open. */
export function useTopLayer(
  open: boolean,
  panelRef: ElementRef,
  anchorRef: Readonly<RefObject<Anchor | null>>,
  options: BesideOptions = {},
): void {
  // Callers write their options anew on each render: they are the same while they say the same.
  const asked = JSON.stringify(options)
  useLayoutEffect(() => {
    const [panel, anchor] = [panelRef.current, anchorRef.current]
    if (!open || !panel || !anchor || !lift(panel)) return
    const stop = keepPlaced(panel, anchor, placer(panel, anchor, JSON.parse(asked)))
    return () => {
      stop()
      lower(panel)
      unplace(panel)
    }
  }, [open, panelRef, anchorRef, asked])
}

/** Keeps a veil over the whole window, menus and popovers included, while it is shown. */
export function useTopLayerBackdrop(veilRef: ElementRef, shown: boolean): void {
  useLayoutEffect(() => {
    const veil = veilRef.current
    if (!shown || !veil) return
    lift(veil, 'backdrop')
    return () => lower(veil)
  }, [veilRef, shown])
}
