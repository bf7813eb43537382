import { useState, useSyncExternalStore } from 'react'
import { followWords, inSecondPart, wholeWordsIn } from '../../shared/coding/followWords'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import type { AnnotatorTarget } from './AnnotatorTarget'

/** An interview whose words can be corrected while something is written about them. */
export interface CorrectedTurns {
  subscribe: (listener: () => void) => () => void
  getTurn: (turnId: string) => TranscriptSegment | undefined
  getTurnAfter: (turnId: string) => TranscriptSegment | undefined
}

const subscribeToNothing = () => () => undefined

/**
 * The chosen words as they stand by now, in their turn or in what was split off from it. Those that were deleted stay
 * as they were.
 */
export function useWordsNow(
  target: AnnotatorTarget,
  turns: CorrectedTurns | undefined,
): AnnotatorTarget {
  const [{ text, span, now }, follow] = useState(() => ({
    text: target.segment.text,
    span: { start: target.quoteStart, end: target.quoteEnd },
    now: target,
  }))
  const segment = useSyncExternalStore(turns?.subscribe ?? subscribeToNothing, () =>
    turns?.getTurn(now.segment.id),
  )
  if (!segment || segment.text === text) return now
  const whole = wholeWordsIn(target.segment.text, {
    start: target.quoteStart,
    end: target.quoteEnd,
  })
  const after = turns?.getTurnAfter(segment.id)
  const split = after && inSecondPart(text, [segment.text, after.text], span)
  const turn = split ? after : segment
  const moved = split ?? followWords(text, segment.text, span, whole)
  const quote = turn.text.slice(moved.start, moved.end).trim()
  const next = { ...target, segment: turn, quote, quoteStart: moved.start, quoteEnd: moved.end }
  follow({ text: turn.text, span: moved, now: quote ? next : now })
  return quote ? next : now
}
