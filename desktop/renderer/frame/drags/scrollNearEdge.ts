import { scrollerOf } from '../holdStill'

/** Pixels from a list's edge where it begins to scroll, and how far it goes in one frame. */
const EDGE = 32
const STEP = 7

/** Moves the list under the pointer on while the pointer is held near its edge; answers whether it did. */
export function scrollNearEdge(under: Element | null, y: number): boolean {
  const scroller = scrollerOf(under)
  if (!scroller) return false
  const { top, bottom } = scroller.getBoundingClientRect()
  const before = scroller.scrollTop
  if (y > bottom - EDGE) scroller.scrollTop += STEP
  else if (y < top + EDGE) scroller.scrollTop -= STEP
  return scroller.scrollTop !== before
}
