import type { StatementSpan } from '../../shared/coding/statementSpan'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import type { AnnotatorTarget } from '../annotator/AnnotatorTarget'
import type { StudioDesk } from './StudioDesk'

/** Fewer letters were selected by accident. */
const SHORTEST = 3

type Point = Pick<AnnotatorTarget, 'x' | 'y'>

/** Opens the annotator on words of a turn; answers whether there are enough of them. */
export function annotateWords(
  desk: StudioDesk,
  turn: TranscriptSegment,
  { start, end }: StatementSpan,
  at: Point,
): boolean {
  const quote = turn.text.slice(start, end).trim()
  if (quote.length < SHORTEST) return false
  const target = { segment: turn, quote, quoteStart: start, quoteEnd: end, ...at }
  desk.set({ turnId: turn.id, target })
  return true
}

/** Opens the annotator on all that was said in a turn, with one of its actions if that is given. */
export function annotateTurn(
  desk: StudioDesk,
  turn: TranscriptSegment,
  at: Point,
  action?: AnnotatorTarget['action'],
): void {
  const { text } = turn
  const words = { quote: text.trim(), quoteStart: 0, quoteEnd: text.length }
  desk.set({ turnId: turn.id, target: { segment: turn, ...words, wholeTurn: true, ...at, action } })
}

/** Pixels that the annotator needs beside a turn's words, and what stays free around it. */
const ROOM = 420
const [BESIDE, EDGE, TOP, FOOT] = [16, 24, 52, 60]
const SIDE = 40

/** Beside a turn's words, or under them where there is no room. */
export function besideWords(words: Element | null | undefined): Point {
  const box = words?.getBoundingClientRect()
  if (!box) return { x: Math.max(SIDE, innerWidth / 2 - 220), y: 140 }
  if (innerWidth - box.right - EDGE >= ROOM) {
    return { x: box.right + BESIDE, y: Math.max(box.top - 8, TOP) }
  }
  return {
    x: Math.max(SIDE, box.left),
    y: Math.min(Math.max(box.bottom, FOOT), innerHeight - FOOT),
  }
}
