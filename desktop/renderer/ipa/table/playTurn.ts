import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import type { StudioDesk } from '../StudioDesk'

export interface TurnSound {
  /** The playhead is in the turn. */
  isHeard: boolean
  /** Only ever true for that one. */
  isPlaying: boolean
}

/** Plays a turn from its start, or goes on and pauses where the playhead is in it. */
export function playTurn(
  desk: StudioDesk,
  { start }: TranscriptSegment,
  { isHeard }: TurnSound,
): void {
  if (isHeard) desk.player?.toggle()
  else desk.player?.seekTo(start)
}
