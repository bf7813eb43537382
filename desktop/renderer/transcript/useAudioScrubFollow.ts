import { useCallback, useEffect, useLayoutEffect, useRef } from 'react'

/** Milliseconds without another move of the playhead. */
const SETTLED = 70

/** Answers a function to call with every move of the playhead: only the last place is revealed. */
export function useAudioScrubFollow(
  /** The recording, and whatever else makes an earlier move count no more. */
  scope: string | undefined,
  reveal: (seconds: number) => void,
): (seconds: number) => void {
  const timer = useRef(0)
  const latest = useRef(reveal)
  useLayoutEffect(() => {
    latest.current = reveal
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: what waits is dropped when the scope changes.
  useEffect(() => () => clearTimeout(timer.current), [scope])
  return useCallback((seconds) => {
    clearTimeout(timer.current)
    timer.current = window.setTimeout(() => latest.current(seconds), SETTLED)
  }, [])
}
