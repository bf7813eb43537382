import { findSpan, type Quotation, type StatementSpan } from '../coding/statementSpan'
import { type AlignedWord, alignSegment } from '../transcript/alignSegment'
import type { TranscriptSegment } from '../transcript/transcriptDocument'
import { seekTimeForCaret } from '../transcript/wordTimes'

export interface PlaybackPoint {
  /** Seconds to play from. */
  start: number
  /** Seconds at which the first quoted word is spoken. */
  heard: number
  span?: StatementSpan
  /**
   * How well that is known: to the word, about, only the turn, or not at all, because the words
   * occur more than once ("ambiguous") or nowhere in the turn.
   */
  timing: 'word' | 'approximate' | 'passage' | 'ambiguous' | 'missing'
}

type PlayedTurn = Pick<TranscriptSegment, 'text' | 'start' | 'end' | 'words'>

/** Where a quotation is heard. */
export function quotePlayback(
  turn: PlayedTurn,
  quotation: Quotation,
  aligned: readonly AlignedWord[] = alignSegment(turn),
): PlaybackPoint {
  const turnStart = Number.isFinite(turn.start) ? Math.max(0, turn.start) : 0
  const passage = { start: turnStart, heard: turnStart }
  const span = findSpan(quotation, turn.text)
  if (typeof span === 'string') return { ...passage, timing: span }

  const word = aligned.find((word) => word.charEnd > span.start && word.charStart < span.end)
  const seek = seekTimeForCaret(aligned, span.start)
  if (!word || !(word.start >= 0 && word.start < Infinity) || !Number.isFinite(seek)) {
    return { ...passage, span, timing: 'passage' }
  }
  const timing = word.timing === 'asr' ? 'word' : 'approximate'
  return { start: seek as number, heard: word.start, span, timing }
}
