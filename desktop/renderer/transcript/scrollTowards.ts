import { prefersReducedMotion } from '../frame/motion/prefersReducedMotion'

/**
 * Scrolls by a distance in pixels, gliding when it is short. On a long way, lines that were never drawn would get
 * their real heights, and the glide would end beside its place. Answers whether it glides.
 */
export function scrollTowards(pane: Element, distance: number): boolean {
  const isFar = Math.abs(distance) > 2 * pane.clientHeight
  const glides = !isFar && !prefersReducedMotion()
  pane.scrollBy({ top: distance, behavior: glides ? 'smooth' : 'instant' })
  return glides
}
