import { useLayoutEffect, useState } from 'react'
import type { AlignedWord } from '../../shared/transcript/alignSegment'
import { spokenCharEnd } from '../../shared/transcript/wordTimes'

/** Seconds for which the voice is followed without news of it. */
const LONGEST_GUESS = 0.35

export interface Playhead {
  /** Seconds in the recording, as last heard. */
  playhead: number
  playing: boolean
  rate: number
}

/** How far into a turn's text its recording has come, frame by frame between one report and the next. */
export function useSpokenEnd(
  aligned: readonly AlignedWord[],
  { playhead, playing, rate }: Playhead,
  hidden: boolean,
): number {
  const [end, setEnd] = useState(() => spokenCharEnd(aligned, playhead))
  useLayoutEffect(() => {
    const heardAt = performance.now()
    let frame = 0
    function follow(now: number) {
      const elapsed = Math.min(Math.max(0, (now - heardAt) / 1000), LONGEST_GUESS)
      setEnd(spokenCharEnd(aligned, playhead + elapsed * rate))
      if (elapsed < LONGEST_GUESS) frame = requestAnimationFrame(follow)
    }
    setEnd(spokenCharEnd(aligned, playhead))
    if (playing && !hidden && aligned.length > 0) frame = requestAnimationFrame(follow)
    return () => cancelAnimationFrame(frame)
  }, [aligned, playhead, playing, rate, hidden])
  return end
}
