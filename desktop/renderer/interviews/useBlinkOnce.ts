import { useEffect, useState } from 'react'
import { prefersReducedMotion } from '../frame/motion/prefersReducedMotion'

/** Milliseconds until the eyes shut, and until they are open again. */
const SHUT_AFTER = 700
const OPEN_AFTER = SHUT_AFTER + 140

/** Whether an avatar's eyes are shut: once, shortly after it is pointed out. */
export function useBlinkOnce(pointedOut: boolean): boolean {
  const [shut, setShut] = useState(false)
  useEffect(() => {
    if (!pointedOut || prefersReducedMotion()) return
    const timers = [
      setTimeout(() => setShut(true), SHUT_AFTER),
      setTimeout(() => setShut(false), OPEN_AFTER),
    ]
    return () => {
      for (const timer of timers) clearTimeout(timer)
      setShut(false)
    }
  }, [pointedOut])
  return shut
}
