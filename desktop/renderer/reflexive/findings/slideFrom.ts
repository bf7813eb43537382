import { prefersReducedMotion } from '../../frame/motion/prefersReducedMotion'
import { FLIGHT } from '../themes/flyChip'

/** Pixels below which nothing seems to have moved. */
const SEEN = 2

/** Lets something that stands elsewhere now go there from where it was. */
export function slideFrom(
  before: DOMRect | undefined,
  element: HTMLElement,
  duration: number = FLIGHT.duration,
): void {
  if (!before || prefersReducedMotion()) return
  const { left, top } = element.getBoundingClientRect()
  const [x, y] = [before.left - left, before.top - top]
  if (Math.abs(x) + Math.abs(y) < SEEN) return
  element.animate([{ translate: `${x}px ${y}px` }, { translate: '0 0' }], { ...FLIGHT, duration })
}
