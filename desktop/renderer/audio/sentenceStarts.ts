import { alignSegment } from '../../shared/transcript/alignSegment'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { isTimed } from './voiceTurns'

/** At the end of a word, with whatever closes after it. In any script that is transcribed. */
export const SENTENCE_END = /[.?!…。？！।۔؟]["”’»)」]*$/
/** Seconds into a sentence within which "again" means the one before. */
const SETTLED_AFTER = 1.2

/** When each sentence begins, in seconds, as far as the words are timed. */
export function sentenceStarts(turns: readonly TranscriptSegment[]): number[] {
  const starts = new Set<number>()
  for (const turn of turns.filter(isTimed)) {
    starts.add(turn.start)
    let previous = ''
    for (const { text, start } of alignSegment(turn)) {
      if (SENTENCE_END.test(previous) && Number.isFinite(start)) starts.add(start)
      previous = text
    }
  }
  return [...starts].sort((first, second) => first - second)
}

/** Where to hear the sentence again; asked twice in a row, the one before it. */
export function againTarget(starts: readonly number[], time: number): number {
  const begun = starts.filter((start) => start <= time + 0.01)
  const current = begun.at(-1) ?? 0
  return time - current < SETTLED_AFTER ? (begun.at(-2) ?? current) : current
}
