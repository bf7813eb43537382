import { useSyncExternalStore } from 'react'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { useAudioSnapshot, usePlayingSource, useSharedAudio } from '../audio/useSharedAudio'
import { segmentAtAudioTime } from './segmentAtAudioTime'
import type { Playhead } from './useSpokenEnd'

/**
 * The id of the turn at the playhead, and whether it plays. Changes with the turn, not with the time. At its very
 * beginning, a recording that doesn't play has no such turn: nothing of it was heard.
 */
export function useHeardTurn(
  getTurns: () => readonly TranscriptSegment[],
  src: string | undefined,
) {
  const { session } = useSharedAudio()
  const playing = usePlayingSource() === src
  const id = useSyncExternalStore(session.subscribe, () => {
    const time = src === undefined ? 0 : session.position(src)
    return time > 0 || playing ? segmentAtAudioTime(getTurns(), time)?.id : undefined
  })
  return { id, playing }
}

/** Where a recording is. Changes several times a second while it plays. */
export function useRecordingTime(src: string): Playhead {
  const { session } = useSharedAudio()
  const snapshot = useAudioSnapshot()
  return {
    playhead: session.position(src),
    playing: snapshot.src === src && snapshot.playing,
    rate: snapshot.rate,
  }
}
