import { byId } from '../plain/byId'
import type { TranscriptSegment } from '../transcript/transcriptDocument'
import type { Annotation } from './annotations'

export type PassageLink = Pick<Annotation, 'segment_id' | 'line_number' | 'quote'>

/**
 * Finds the turn that an annotation belongs to, as the interview stands now. Lines move when turns
 * above are split or merged, so the turn's id comes first, and its line is only where to look when
 * there is no id or that turn was merged into another.
 */
export function turnFinder<Turn extends Pick<TranscriptSegment, 'id' | 'line_number' | 'text'>>(
  segments: readonly Turn[],
): (passage: PassageLink) => Turn | undefined {
  const turns = byId(segments)
  const byLine = new Map(segments.map((segment) => [segment.line_number, segment]))
  return ({ segment_id = '', line_number, quote }) => {
    const named = turns.get(segment_id)
    if (named) return named
    const onLine = byLine.get(line_number)
    if (!quote || onLine?.text.includes(quote)) return onLine
    const holders = segments.filter((segment) => segment.text.includes(quote))
    return holders.length === 1 ? holders[0] : onLine
  }
}
