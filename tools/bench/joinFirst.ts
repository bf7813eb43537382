import { mergeSegments } from '../../desktop/shared/transcript/mergeSegments'
import type { TranscriptSegment } from '../../desktop/shared/transcript/transcriptDocument'

type Turns = [TranscriptSegment, ...TranscriptSegment[]]

/** An interview whose first turns are one, which holds at least so many words. */
export function joinFirst(segments: readonly TranscriptSegment[], words: number): Turns {
  let [turn, ...rest] = segments as Turns
  while ((turn.words?.length ?? 0) < words) turn = mergeSegments(turn, rest.shift() as never)
  return [turn, ...rest]
}
