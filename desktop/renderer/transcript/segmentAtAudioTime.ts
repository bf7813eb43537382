import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'

/** Seconds by which a turn may begin later and still be the one that is heard. */
const EARLY = 0.05

/** The turn that is heard at a time: the last one before the first that starts later. */
export function segmentAtAudioTime<Turn extends Pick<TranscriptSegment, 'start'>>(
  turns: readonly Turn[],
  seconds: number | undefined,
): Turn | undefined {
  if (seconds === undefined || !Number.isFinite(seconds)) return undefined
  const later = turns.findIndex(({ start }) => start > seconds + EARLY)
  return later < 0 ? turns.at(-1) : turns[later - 1]
}
