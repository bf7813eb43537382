import { alignSegment } from '../../shared/transcript/alignSegment'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { isTimed } from './voiceTurns'

/** Seconds. */
export interface Silence {
  start: number
  end: number
}

/** The loudness up to which a silence is quiet, and not a laugh or a passing car. */
const QUIET = 0.35

/** When anything is said in a turn: by its words, or else all the time. */
function spokenIn(turn: TranscriptSegment): Silence[] {
  const words = alignSegment(turn).filter(
    ({ start, end }) => Number.isFinite(start) && Number.isFinite(end),
  )
  return words.length ? words.map(({ start, end }) => ({ start, end })) : [turn]
}

/** The silences of at least so many seconds between one spoken word and the next. */
export function longSilences(turns: readonly TranscriptSegment[], least = 4): Silence[] {
  const silences: Silence[] = []
  let spokenUntil: number | undefined
  const spoken = turns.filter(isTimed).flatMap(spokenIn)
  for (const { start, end } of spoken.sort((first, second) => first.start - second.start)) {
    if (spokenUntil !== undefined && start - spokenUntil >= least) {
      silences.push({ start: spokenUntil, end: start })
    }
    spokenUntil = Math.max(spokenUntil ?? start, start, end)
  }
  return silences
}

/** Whether three quarters of a silence are quiet. Without its loudness, it is taken to be. */
export function isQuiet(
  levels: Float32Array | undefined,
  rate: number,
  { start, end }: Silence,
): boolean {
  const heard = levels?.slice(Math.max(0, Math.floor(start * rate)), Math.ceil(end * rate)).sort()
  return !heard?.length || (heard[Math.floor((heard.length - 1) * 0.75)] ?? 0) <= QUIET
}
