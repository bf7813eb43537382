import { type RefObject, useEffect, useEffectEvent } from 'react'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { useSharedAudio } from '../audio/useSharedAudio'
import { somethingOpen } from '../layout/somethingOpen'
import type { OwnWay } from './OwnWay'
import { segmentAtAudioTime } from './segmentAtAudioTime'
import { useAudioScrubFollow } from './useAudioScrubFollow'
import type { useHeardTurn } from './useHeardTurn'

interface FollowVoice {
  getTurns: () => readonly TranscriptSegment[]
  src: string | undefined
  heard: ReturnType<typeof useHeardTurn>
  /** Where the person's own turns of the wheel count; without it, everywhere in the window. */
  area?: RefObject<HTMLElement | null>
  ownWay: OwnWay
  /** What is heard now is no reason to move. */
  isStill?: boolean
  /** Brings a turn into view. */
  reveal: (segmentId: string) => void
}

/** Whether a menu or card belongs to a line, or words are chosen: what is pressed next is meant for them. */
const holdsWords = () => somethingOpen() || getSelection()?.isCollapsed === false

/** Keeps the turn that is heard in view, unless the person writes or looks at something else. */
export function useFollowVoice(following: FollowVoice): void {
  const { getTurns, src, heard, area, ownWay, isStill = false, reveal } = following
  const { session } = useSharedAudio()

  useEffect(() => {
    const place = area?.current ?? window
    const moves = ['wheel', 'touchmove'] as const
    for (const move of moves) place.addEventListener(move, ownWay.take, { passive: true })
    return () => {
      for (const move of moves) place.removeEventListener(move, ownWay.take)
    }
  }, [area, ownWay])

  const follow = useEffectEvent(() => {
    if (!heard.id || !heard.playing || isStill || ownWay.isTaken || holdsWords()) return
    reveal(heard.id)
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: when playback begins and with each turn.
  useEffect(follow, [heard.id, heard.playing])

  const followScrub = useAudioScrubFollow(src, (seconds) => {
    ownWay.end()
    const turn = segmentAtAudioTime(getTurns(), seconds)
    if (turn) reveal(turn.id)
  })
  useEffect(
    () => session.onSeek((moved, seconds) => moved === src && followScrub(seconds)),
    [session, src, followScrub],
  )
}
