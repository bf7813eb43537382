import { useEffect, useState } from 'react'
import { useRecordingTime } from '../transcript/useHeardTurn'
import type { Playhead } from '../transcript/useSpokenEnd'

/**
 * Where a recording is, for words that can be chosen while it plays: the ink that follows the voice is drawn
 * anew with each of them, and would take the ends of the choice along. So it rests from `hold` on, for as long
 * as the pointer or the key is down and anything is chosen.
 */
export function useSteadyHead(src: string): [head: Playhead, hold: () => void] {
  const head = useRecordingTime(src)
  const [held, setHeld] = useState<Playhead>()
  useEffect(() => {
    if (!held) return
    const done = new AbortController()
    const { signal } = done
    const letGo = () => getSelection()?.isCollapsed !== false && setHeld(undefined)
    function release() {
      document.addEventListener('selectionchange', letGo, { signal })
      letGo()
    }
    for (const type of ['pointerup', 'pointercancel', 'keyup']) {
      addEventListener(type, release, { signal, capture: true })
    }
    return () => done.abort()
  }, [held])
  return [held ?? head, () => setHeld({ ...head, playing: false })]
}
