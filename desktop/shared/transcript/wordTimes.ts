import type { AlignedWord } from './alignSegment'

/** Seconds played before the word at the caret, so that its first sound is heard. */
const SEEK_LEAD_IN = 0.15

/** Where to play from for a caret in the text: the word under it, else the next, else the last. */
export function seekTimeForCaret(aligned: readonly AlignedWord[], caret: number): number | null {
  const word =
    aligned.find((word) => word.charStart <= caret && caret < word.charEnd) ??
    aligned.find((word) => word.charStart >= caret) ??
    aligned.at(-1)
  return word ? Math.max(0, word.start - SEEK_LEAD_IN) : null
}

/** When the second half of a turn split at the caret begins. */
export function splitTimeForCaret(aligned: readonly AlignedWord[], caret: number): number | null {
  const next = aligned.find((word) => word.charStart >= caret)
  return next?.start ?? aligned.at(-1)?.end ?? null
}

/** How far into the text the recording has come; the first word still to come ends the walk. */
export function spokenCharEnd(aligned: readonly AlignedWord[], time: number): number {
  const ahead = aligned.findIndex((word) => word.start > time)
  const spoken = ahead < 0 ? aligned.length : ahead
  return aligned[spoken - 1]?.charEnd ?? 0
}
