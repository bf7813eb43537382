import { type RefObject, useLayoutEffect } from 'react'
import { type BesideOptions, placeBeside } from './placeBeside'
import { keepPlaced, lift, lower } from './topLayer'

type ElementRef = RefObject<HTMLElement | null>

const PLACED = ['position', 'margin', 'right', 'bottom', 'left', 'top', 'max-height', 'overflow-y']

function unplace(panel: HTMLElement): void {
  for (const name of PLACED) panel.style.removeProperty(name)
  delete panel.dataset.above
}

/** Answers a function that puts the panel beside its anchor as both are now. */
function placer(panel: HTMLElement, anchor: HTMLElement, options: BesideOptions): () => void {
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
  anchorRef: ElementRef,
  { align = 'start', gap = 4, side = 'below' }: BesideOptions = {},
): void {
  useLayoutEffect(() => {
    const [panel, anchor] = [panelRef.current, anchorRef.current]
    if (!open || !panel || !anchor || !lift(panel)) return
    const stop = keepPlaced(panel, anchor, placer(panel, anchor, { align, gap, side }))
    return () => {
      stop()
      lower(panel)
      unplace(panel)
    }
  }, [open, panelRef, anchorRef, align, gap, side])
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
