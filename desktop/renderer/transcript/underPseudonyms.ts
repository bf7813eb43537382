import type { Voice } from '../../shared/speakers/voiceRoles'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import type { PlayerVoice } from '../audio/PlayerVoice'
import { voiceAt } from '../audio/voiceTurns'

/** The same voices, called as the lines of the pseudonymised view call them. */
export function underPseudonyms(
  voice: PlayerVoice,
  segments: readonly TranscriptSegment[],
): PlayerVoice {
  const nameOf = (who: Voice) =>
    segments.find(({ start, end }) => voiceAt(voice.turns, (start + end) / 2) === who)
      ?.anonymised_speaker ?? ''
  const name = nameOf('interviewer')
  return {
    ...voice,
    name: nameOf('participant') || 'This interview',
    asker: voice.asker && { ...voice.asker, name, label: name, researcher: '' },
  }
}
