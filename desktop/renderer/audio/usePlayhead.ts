import { useEffectEvent, useLayoutEffect } from 'react'

/** Where the recording is, as last reported. */
export interface Playhead {
  /** Seconds. */
  current: number
  duration: number
  playing: boolean
  rate: number
}

/** Seconds by which the play head may run ahead of what was last reported. */
const MOST_AHEAD = 0.5

/**
 * Paints the time that is shown: once for every report, and from one report to the next in each frame while
 * the recording plays. `subject` is what is painted; another one is painted at once.
 */
export function usePlayhead(
  { current, duration, playing, rate }: Playhead,
  subject: unknown,
  paint: (time: number) => void,
): void {
  const show = useEffectEvent(paint)
  // biome-ignore lint/correctness/useExhaustiveDependencies: another subject is painted anew.
  useLayoutEffect(() => {
    show(current)
    if (!playing || !duration) return
    const reported = performance.now()
    const move = (now: number) => {
      const ahead = Math.min(MOST_AHEAD, Math.max(0, now - reported) / 1000)
      show(Math.min(duration, current + ahead * rate))
      if (ahead < MOST_AHEAD) frame = requestAnimationFrame(move)
    }
    let frame = requestAnimationFrame(move)
    return () => cancelAnimationFrame(frame)
  }, [current, duration, playing, rate, subject])
}
