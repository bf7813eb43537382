/*
 * Turns a recording's loudness, speaker turns and silences into one column for each pixel of a
 * bar. Heights are worked out first, voices are laid over them, and short silences come last
 * because they overwrite both. Times and levels are mapped to pixels in proportion to the
 * duration, which has to be above zero.
 */
import type { Voice } from '../../shared/speakers/voiceRoles'
import type { Silence } from './silences'
import type { VoiceTurn } from './voiceTurns'

interface ThreadShape {
  /** Seconds. */
  duration: number
  /** Loudness, 0 to 1. */
  levels: Float32Array
  /** Levels a second. */
  rate: number
  turns: readonly VoiceTurn[]
  silences: readonly Silence[]
}

interface ThreadSize {
  /** Pixels. */
  width: number
  /** Of the loudest column, from the middle. */
  reach: number
  /** The least width at which a silence can be seen. */
  still: number
}

/** One pixel's width of the thread. */
export interface ThreadColumn {
  /** Pixels from the middle, up and down. */
  half: number
  voice: Voice | undefined
}

const QUIETEST = 0.7

export function threadColumns(
  { duration, levels, rate, turns, silences }: ThreadShape,
  { width, reach, still }: ThreadSize,
): ThreadColumn[] {
  const levelAt = (x: number) => (x / width) * duration * rate
  const placeOf = (time: number) => (time / duration) * width
  const columns = Array.from({ length: Math.ceil(width) + 1 }, (_, x): ThreadColumn => {
    // Reaches half a pixel to each side: with 8 levels and one pixel a second, column 40 takes
    // levels 316 to 323. Column 0 would begin at -4, which `subarray` counts from the end, hence
    // the lower bound.
    const from = Math.floor(levelAt(x - 0.5))
    const heard = levels.subarray(
      Math.max(0, from),
      Math.max(from + 1, Math.ceil(levelAt(x + 0.5))),
    )
    const loud = heard.reduce((most, level) => Math.max(most, level), 0)
    return { half: QUIETEST + loud ** 1.35 * reach, voice: undefined }
  })
  const between = (from: number, to: number) => columns.slice(Math.max(0, from), Math.max(0, to))
  for (const { start, end, voice } of turns) {
    const spoken = between(Math.ceil(placeOf(start)), Math.floor(placeOf(end)) + 1)
    for (const column of spoken) column.voice = voice
  }
  for (const { start, end } of silences) {
    // A silence at least `still` pixels wide keeps the heights that its own levels give it.
    if (placeOf(end - start) >= still) continue
    const middle = placeOf((start + end) / 2)
    const quiet = between(Math.round(middle - still / 2), Math.round(middle + still / 2))
    for (const column of quiet) Object.assign(column, { half: QUIETEST, voice: undefined })
  }
  return columns
}
