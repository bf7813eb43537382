/** Pixels between panel and trigger, and between panel and window edge. */
const GAP = 8

export type PopoverSide = 'right' | 'below'

/** On the right their feet are level; below, the panel turns to the trigger's other edge when it has to. */
export function placePopover(panel: HTMLElement, trigger: Element, side: PopoverSide): void {
  const anchor = trigger.getBoundingClientRect()
  const { offsetWidth: width, offsetHeight: height } = panel
  const fits = anchor.left + width <= innerWidth - GAP
  const below = fits ? anchor.left : anchor.right - width
  const wished =
    side === 'right'
      ? { left: anchor.right + GAP, top: anchor.bottom - height }
      : { left: below, top: anchor.bottom + GAP }
  const left = Math.max(GAP, Math.min(wished.left, innerWidth - width - GAP))
  const top = Math.max(GAP, Math.min(wished.top, innerHeight - height - GAP))
  const { style } = panel
  if (style.left !== `${left}px`) style.left = `${left}px`
  if (style.top !== `${top}px`) style.top = `${top}px`
}
