import { useState, useSyncExternalStore } from 'react'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import type { AnnotatorTarget } from './AnnotatorTarget'
import { followWords, wholeWordsIn } from './followWords'

/** An interview whose words can be corrected while something is written about them. */
export interface CorrectedTurns {
  subscribe: (listener: () => void) => () => void
  getTurn: (turnId: string) => TranscriptSegment | undefined
}

const subscribeToNothing = () => () => undefined

/** The chosen words as they stand in their turn by now. Those that were deleted stay as they were. */
export function useWordsNow(
  target: AnnotatorTarget,
  turns: CorrectedTurns | undefined,
): AnnotatorTarget {
  const segment = useSyncExternalStore(turns?.subscribe ?? subscribeToNothing, () =>
    turns?.getTurn(target.segment.id),
  )
  const [{ text, span, now }, follow] = useState(() => ({
    text: target.segment.text,
    span: { start: target.quoteStart, end: target.quoteEnd },
    now: target,
  }))
  if (!segment || segment.text === text) return now
  const whole = wholeWordsIn(target.segment.text, {
    start: target.quoteStart,
    end: target.quoteEnd,
  })
  const moved = followWords(text, segment.text, span, whole)
  const quote = segment.text.slice(moved.start, moved.end).trim()
  const next = { ...target, segment, quote, quoteStart: moved.start, quoteEnd: moved.end }
  follow({ text: segment.text, span: moved, now: quote ? next : now })
  return quote ? next : now
}
