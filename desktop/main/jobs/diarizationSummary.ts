import { countOf } from '../../shared/plain/countOf'
import { twoDigits } from '../../shared/plain/formatTimestamp'
import { NEEDS_REVIEW, readableSpeaker } from '../../shared/speakers/readableSpeaker'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'

/** What the worker found out about the voices of a recording. */
export interface DiarisationResult {
  speaker_count: number
  /** By label, `NEEDS_REVIEW` among them. */
  per_speaker: Record<string, { speaking_time_s: number }>
  single_speaker: boolean
  /** As many as were expected, when that was said. */
  requested_speakers?: number
}

/** The outcome of a speaker identification in a sentence, given the turns that the interview has with it. */
export function diarizationSummary(
  result: DiarisationResult,
  turns: readonly Pick<TranscriptSegment, 'speaker'>[],
): string {
  const { speaker_count, per_speaker } = result
  if (result.single_speaker) return oneVoice(result.requested_speakers)
  const turnsOf = (name: string) => turns.filter(({ speaker }) => speaker === name).length
  const speakers = Object.entries(per_speaker)
    .filter(([label]) => label !== NEEDS_REVIEW)
    .map(([label, { speaking_time_s }]) => {
      const own = countOf(turnsOf(readableSpeaker(label)), 'turn')
      return `${label}: ${own} · ${formatSeconds(speaking_time_s)}`
    })
  const unclear = turnsOf(NEEDS_REVIEW)
  const review =
    unclear > 0 ? ` · ${countOf(unclear, 'turn needs review', 'turns need review')}` : ''
  return `${countOf(speaker_count, 'speaker')} identified: ${speakers.join('; ')}${review}`
}

const oneVoice = (expected = 0): string =>
  expected >= 2
    ? `Only one voice could be told apart, though ${expected} were expected; the voices may sound very alike on this recording. Speakers can be set by hand in the transcript editor.`
    : 'Only one speaker was detected. If this recording includes multiple speakers, retry speaker identification with an expected speaker count.'

function formatSeconds(seconds: number): string {
  const total = Math.round(seconds)
  const rest = total % 60
  return total < 60 ? `${total}s` : `${(total - rest) / 60}m ${twoDigits(rest)}s`
}
