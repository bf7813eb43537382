import type { Voice } from '../../shared/speakers/voiceRoles'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'

/** One voice speaking without a pause to speak of. */
export interface VoiceTurn {
  /** Seconds. */
  start: number
  end: number
  voice: Voice
}

type Timed = Pick<TranscriptSegment, 'start' | 'end'>

/** Seconds of silence under which one voice goes on. */
const SAME_BREATH = 0.35
/** Seconds for which somebody speaks before the floor counts as theirs. */
const LEAST_HOLD = 1
/** Seconds into a turn before its speaker is looked at. */
const NOTICED_AFTER = 0.12

export const isTimed = ({ start, end }: Timed): boolean =>
  Number.isFinite(start) && Number.isFinite(end) && end > start

export function turnsOf(
  turns: readonly (Timed & Pick<TranscriptSegment, 'speaker'>)[],
  roles: ReadonlyMap<string, Voice>,
): VoiceTurn[] {
  const runs: VoiceTurn[] = []
  const inTime = turns.filter(isTimed).sort((first, second) => first.start - second.start)
  for (const { start, end, speaker } of inTime) {
    const voice = roles.get(speaker.trim()) ?? 'participant'
    const last = runs.at(-1)
    if (last?.voice === voice && start - last.end < SAME_BREATH) last.end = Math.max(last.end, end)
    else runs.push({ start, end, voice })
  }
  return runs
}

/** Who is heard; nobody in a pause. */
export const voiceAt = (turns: readonly VoiceTurn[], time: number): Voice | undefined =>
  turns.findLast(({ start, end }) => start <= time && time <= end)?.voice

/** Whose turn it is: a word thrown in by the other doesn't take it. */
export const holderAt = (turns: readonly VoiceTurn[], time: number): Voice =>
  turns.findLast(({ start, end }) => start + NOTICED_AFTER <= time && end - start >= LEAST_HOLD)
    ?.voice ?? 'participant'
