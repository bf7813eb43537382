import { useEffect, useState } from 'react'
import { alignSegment } from '../../shared/transcript/alignSegment'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { sentenceStarts } from './sentenceStarts'
import { longSilences, type Silence } from './silences'

interface SpokenTimes {
  sentences: readonly number[]
  silences: readonly Silence[]
}

const NONE: SpokenTimes = { sentences: [], silences: [] }

const isSame = (first: SpokenTimes, second: SpokenTimes) =>
  JSON.stringify(first) === JSON.stringify(second)

/**
 * When sentences begin and when nobody speaks. Finding it out takes every word of the interview, and so waits
 * until the page has nothing else to do: reading and typing come first.
 */
export function useSpokenTimes(turns: readonly TranscriptSegment[] | undefined): SpokenTimes {
  const [times, setTimes] = useState(NONE)
  useEffect(() => {
    if (!turns) return setTimes(NONE)
    let next = 0
    const work = (idle: IdleDeadline) => {
      for (; next < turns.length && idle.timeRemaining() > 1; next++) {
        alignSegment(turns[next] as TranscriptSegment)
      }
      if (next < turns.length) {
        handle = requestIdleCallback(work)
        return
      }
      const found = { sentences: sentenceStarts(turns), silences: longSilences(turns) }
      setTimes((now) => (isSame(now, found) ? now : found))
    }
    let handle = requestIdleCallback(work)
    return () => cancelIdleCallback(handle)
  }, [turns])
  return times
}
