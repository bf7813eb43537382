import { useEffect, useEffectEvent, useRef } from 'react'
import { useSharedAudio } from '../audio/useSharedAudio'
import { lineOf } from './flashLine'
import type { OpenTranscript } from './OpenTranscript'
import { revealAudioPassage } from './revealAudioPassage'
import { segmentAtAudioTime } from './segmentAtAudioTime'
import { useAudioScrubFollow } from './useAudioScrubFollow'
import type { useHeardTurn } from './useHeardTurn'

/** Milliseconds for which whoever turns the wheel is left where they are. */
const OWN_WAY = 7000
/** Pixels at the top of the window that the player covers. */
const BELOW_PLAYER = 140

interface FollowVoice {
  transcript: OpenTranscript
  src: string | undefined
  heard: ReturnType<typeof useHeardTurn>
  /** A speaker's moment is being heard, which is no reason to move. */
  isMomentHeard: boolean
}

/** Keeps the turn that is heard in view, unless the person writes or looks at something else. */
export function useFollowVoice({ transcript, src, heard, isMomentHeard }: FollowVoice): void {
  const { session } = useSharedAudio()
  const leftAloneUntil = useRef(0)
  const reveal = (segmentId = '') => revealAudioPassage(lineOf(segmentId), undefined, BELOW_PLAYER)

  useEffect(() => {
    const leaveAlone = () => {
      leftAloneUntil.current = performance.now() + OWN_WAY
    }
    addEventListener('wheel', leaveAlone, { passive: true })
    addEventListener('touchmove', leaveAlone, { passive: true })
    return () => {
      removeEventListener('wheel', leaveAlone)
      removeEventListener('touchmove', leaveAlone)
    }
  }, [])

  const follow = useEffectEvent(() => {
    if (!heard.playing || isMomentHeard || performance.now() < leftAloneUntil.current) return
    reveal(heard.id)
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: when playback begins and with each turn.
  useEffect(follow, [heard.id, heard.playing])

  const followScrub = useAudioScrubFollow(src, (seconds) => {
    leftAloneUntil.current = 0
    reveal(segmentAtAudioTime(transcript.getDocument().segments, seconds)?.id)
  })
  useEffect(
    () => session.onSeek((moved, seconds) => moved === src && followScrub(seconds)),
    [session, src, followScrub],
  )
}
