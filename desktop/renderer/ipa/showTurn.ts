import { prefersReducedMotion } from '../frame/motion/prefersReducedMotion'
import type { StudioDesk } from './StudioDesk'

/** Every view of an interview gives the element of a turn this id. */
export const turnAnchor = (transcriptId: string, line: number): string =>
  `turn-${transcriptId}-${line}`

export const turnElement = (transcriptId: string, line: number): HTMLElement | null =>
  document.getElementById(turnAnchor(transcriptId, line))

/**
 * Scrolls to a part of the interview. Rows are drawn only when they are near, and how tall the others are is a guess:
 * a jump beyond the window's height goes there at once, and once more when the rows around it are drawn.
 */
export function scrollToPart(part: Element | null, block: 'center' | 'start'): void {
  if (!part) return
  const { top } = part.getBoundingClientRect()
  const isNear = Math.abs(top) < innerHeight * 1.5
  if (isNear && !prefersReducedMotion()) {
    part.scrollIntoView({ block, behavior: 'smooth' })
    return
  }
  part.scrollIntoView({ block })
  requestAnimationFrame(() => part.scrollIntoView({ block }))
}

/** Leads from a statement to the turn that it is on. */
export function showStatementSource(
  desk: StudioDesk,
  turn: { id: string; line_number: number },
  statementId: string,
): void {
  const { selection } = desk.get()
  desk.set({ turnId: turn.id, hotStatement: statementId })
  requestAnimationFrame(() =>
    scrollToPart(turnElement(selection?.id ?? '', turn.line_number), 'center'),
  )
}
