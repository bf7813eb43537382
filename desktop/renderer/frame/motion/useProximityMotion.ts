import { type RefObject, useEffect, useEffectEvent } from 'react'
import { isStill } from './isStill'
import { getLatestPointer, type PointerSample, subscribe } from './pointerStore'
import { FAR, type Proximity, proximity } from './proximity'

/** How long frames go on after the pointer has left, for what eases back. */
const SETTLE_GRACE_MS = 500

interface ProximityFrame extends Proximity {
  /** Milliseconds since the frame before. */
  passed: number
  /** Nothing may move any more: what leans stands straight at once. */
  still: boolean
}

/** Calls back in every display frame while the pointer is near an element, and in none while it isn't. */
export function useProximityMotion(
  elementRef: RefObject<HTMLElement | null>,
  radius: number,
  onFrame: (frame: ProximityFrame) => void,
): void {
  const move = useEffectEvent(onFrame)
  const look = useEffectEvent((pointer?: PointerSample) => {
    const box = elementRef.current?.getBoundingClientRect()
    return pointer && box ? proximity(pointer, box, radius) : FAR
  })

  useEffect(() => {
    let request = 0
    let last = 0
    let leftAt: number | undefined

    function notice(pointer: PointerSample) {
      if (request || isStill() || !look(pointer).inside) return
      last = performance.now()
      leftAt = undefined
      request = requestAnimationFrame(step)
    }

    function step(now: number) {
      const passed = now - last
      last = now
      request = 0
      const still = isStill()
      const near = still ? FAR : look(getLatestPointer())
      leftAt = near.inside ? undefined : (leftAt ?? now)
      move({ ...near, passed, still })
      if (still || (leftAt !== undefined && now - leftAt >= SETTLE_GRACE_MS)) return
      request = requestAnimationFrame(step)
    }

    const unsubscribe = subscribe(notice)
    return () => {
      unsubscribe()
      cancelAnimationFrame(request)
    }
  }, [])
}
