import { byId } from '../plain/byId'
import type { FamiliarisationNote } from '../studio/methodWorkspace'
import type { TranscriptSegment } from '../transcript/transcriptDocument'
import type { Annotation } from './annotations'

type FoundTurn = Pick<TranscriptSegment, 'id' | 'line_number' | 'text'>

export type PassageLink = Pick<Annotation, 'segment_id' | 'line_number' | 'quote'>

/**
 * Finds the turn that an annotation belongs to, as the interview stands now. Lines move when turns
 * above are split or merged, so the turn's id comes first, and its line is only where to look when
 * there is no id or that turn was merged into another.
 */
export function turnFinder<Turn extends FoundTurn>(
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

/**
 * Finds the turn that a reading note belongs to. One that has lost its words stays with its turn, whoever else says the
 * same.
 */
export function noteTurnFinder<Turn extends FoundTurn & Pick<TranscriptSegment, 'speaker'>>(
  segments: readonly Turn[],
): (note: Pick<FamiliarisationNote, 'segmentId' | 'quote'>) => Turn | undefined {
  const turns = byId(segments)
  const findTurn = turnFinder(segments)
  return ({ segmentId = '', quote = '' }) => {
    const named = turns.get(segmentId)
    if (!named) return quote ? findTurn({ line_number: 0, quote }) : undefined
    const holds = ({ text }: Turn) => text.includes(quote)
    return holds(named) ? named : (partBelow(segments, named).find(holds) ?? named)
  }
}

/** Where words may stand since a split: earlier versions left what is written on them with the first part of the turn. */
export function partBelow<Turn extends Pick<TranscriptSegment, 'speaker'>>(
  segments: readonly Turn[],
  turn: Turn,
): Turn[] {
  const below = segments[segments.indexOf(turn) + 1]
  return below?.speaker === turn.speaker ? [below] : []
}
