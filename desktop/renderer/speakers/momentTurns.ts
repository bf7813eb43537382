import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { hasPassageTiming } from '../audio/hasPassageTiming'

/** Seconds after which a voice is known again. */
const MOMENT_SECONDS = 4

type Turn = Pick<TranscriptSegment, 'id' | 'start' | 'end'>

const lasts = ({ start, end }: Turn) => end - start

/** The turns of one speaker in the order in which they are offered: first those long enough to know the voice. */
export function momentTurns<T extends Turn>(turns: readonly T[]): T[] {
  const timed = turns.filter(hasPassageTiming)
  const isLong = (turn: T) => lasts(turn) >= MOMENT_SECONDS
  const short = timed.filter((turn) => !isLong(turn))
  return [...timed.filter(isLong), ...short.sort((a, b) => lasts(b) - lasts(a))]
}

/** The turn after this one, and after the last the first again; nothing when there is no other. */
export function nextMoment<T extends Turn>(order: readonly T[], id: string): T | undefined {
  if (order.length < 2) return undefined
  return order[(order.findIndex((turn) => turn.id === id) + 1) % order.length]
}
