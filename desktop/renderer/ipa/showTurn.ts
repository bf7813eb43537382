import type { Annotation } from '../../shared/coding/annotations'
import { resolveStatementSpan } from '../../shared/coding/statementSpan'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { showWords } from '../coding/ReadingPlace'
import { prefersReducedMotion } from '../frame/motion/prefersReducedMotion'
import type { StudioDesk } from './StudioDesk'

/** Every view of an interview gives the element of a turn this id. */
export const turnAnchor = (transcriptId: string, line: number): string =>
  `turn-${transcriptId}-${line}`

export const turnElement = (transcriptId: string, line: number): HTMLElement | null =>
  document.getElementById(turnAnchor(transcriptId, line))

/**
 * Scrolls to the start of a part of the screen. Rows are drawn only when they are near, and how tall the others are is a
 * guess: a jump beyond the window's height goes there at once, and once more when the rows around it are drawn.
 */
export function scrollToPart(part: Element | null): void {
  if (!part) return
  const { top } = part.getBoundingClientRect()
  const isNear = Math.abs(top) < innerHeight * 1.5
  if (isNear && !prefersReducedMotion()) {
    part.scrollIntoView({ behavior: 'smooth' })
    return
  }
  part.scrollIntoView()
  requestAnimationFrame(() => part.scrollIntoView())
}

/** Leads from a statement to its words. */
export function showStatementSource(
  desk: StudioDesk,
  turn: Pick<TranscriptSegment, 'id' | 'text'>,
  statement: Annotation,
): void {
  desk.set({ turnId: turn.id, hotStatement: statement.id })
  requestAnimationFrame(() => {
    const words = desk.area?.querySelector(`[data-find-text="${CSS.escape(turn.id)}"]`)
    if (words) showWords(words, resolveStatementSpan(statement, turn.text), true)
  })
}
