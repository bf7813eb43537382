import { useEffect, useState } from 'react'
import { Delay } from './Delay'

/** Warm once the pointer has settled, and for a moment after it has left. */
export function useRailIntent(enterDelay = 140, leaveGrace = 150) {
  const [warm, setWarm] = useState(false)
  const [delay] = useState(() => new Delay())
  useEffect(() => () => delay.stop(), [delay])

  const turn = (next: boolean, milliseconds: number) => () => {
    delay.stop()
    delay.begin(milliseconds, () => setWarm(next))
  }
  return { warm, onEnter: turn(true, enterDelay), onLeave: turn(false, leaveGrace) }
}
