import { prefersReducedMotion } from '../frame/motion/prefersReducedMotion'

export const lineId = (segmentId: string): string => `seg-${segmentId}`
export const lineOf = (segmentId: string): HTMLElement | null =>
  document.getElementById(lineId(segmentId))

/** Shows where something has just happened, once the line is drawn. */
export function flashLine(segmentId: string): void {
  requestAnimationFrame(() => {
    if (prefersReducedMotion()) return
    lineOf(segmentId)?.animate([{ background: 'var(--accent-soft)' }, {}], {
      duration: 900,
      easing: 'ease-out',
    })
  })
}
