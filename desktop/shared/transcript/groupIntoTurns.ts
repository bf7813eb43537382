import { mergeSegments } from './mergeSegments'
import type { TranscriptSegment } from './transcriptDocument'

/** A pause this long ends a turn. */
const TURN_PAUSE_SECONDS = 1.75

/** Two texts become one turn only while they are shorter than this together. */
const TURN_MAX_CHARS = 700

/** Recognised pieces as readable turns: neighbours of one speaker with a short pause between them. */
export function groupIntoTurns(segments: readonly TranscriptSegment[]): TranscriptSegment[] {
  const turns: TranscriptSegment[] = []
  for (const segment of segments) {
    const last = turns.at(-1)
    if (last && continuesTurn(last, segment)) turns[turns.length - 1] = mergeSegments(last, segment)
    else turns.push(segment)
  }
  return renumberLines(turns)
}

function continuesTurn(turn: TranscriptSegment, next: TranscriptSegment): boolean {
  const pause = next.start - turn.end
  return (
    turn.speaker === next.speaker &&
    pause >= 0 &&
    pause < TURN_PAUSE_SECONDS &&
    turn.text.length + next.text.length < TURN_MAX_CHARS
  )
}

/** Lines count from 1 without gaps, whatever was added, merged or taken out. */
export const renumberLines = (segments: readonly TranscriptSegment[]): TranscriptSegment[] =>
  segments.map((segment, index) =>
    segment.line_number === index + 1 ? segment : { ...segment, line_number: index + 1 },
  )
