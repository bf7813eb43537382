import { useEffect, useEffectEvent, useState } from 'react'
import { Delay } from './Delay'
import { atWindowEdge, type Side } from './nearEdge'
import { somethingOpen } from './somethingOpen'

/** How long the pointer rests at the window's very edge before the side comes back by itself. */
const REVEAL_DWELL_MS = 250
/** How long it rests beside the column before the tab is drawn. */
const SETTLE_MS = 140
/** From here on, the pointer is busy with something else. */
const AWAY_PX = 64
const MEASURE_EVERY_MS = 100

interface EdgePointer {
  side: Side
  /** Answers the width of the free space beside the column. */
  measure: () => number
  reveal: (() => void) | undefined
}

/** Whether the pointer is near enough for the tab to be drawn. Where nothing hovers, it always is. */
export function useEdgePointer({ side, measure, reveal }: EdgePointer): boolean {
  const [near, setNear] = useState(() => matchMedia('(hover: none)').matches)
  const look = useEffectEvent(measure)
  const bringBack = useEffectEvent(() => reveal?.())
  const reveals = reveal !== undefined

  useEffect(() => {
    // A finger that is lifted also leaves the window: the tab stays for the next touch.
    if (matchMedia('(hover: none)').matches) return
    const dwell = new Delay()
    const settle = new Delay()
    let measuredAt = Number.NEGATIVE_INFINITY
    let gutter = 0

    function move({ clientX: x, buttons, pointerType, timeStamp }: PointerEvent) {
      if (pointerType === 'touch') return
      const isFree = () => buttons === 0 && !somethingOpen()
      if (reveals && atWindowEdge(side, x, innerWidth) && isFree()) {
        dwell.begin(REVEAL_DWELL_MS, () => bringBack())
      } else dwell.stop()

      const distance = side === 'left' ? x : innerWidth - x
      if (distance >= AWAY_PX) {
        settle.stop()
        setNear(false)
        return
      }
      if (timeStamp - measuredAt > MEASURE_EVERY_MS) {
        measuredAt = timeStamp
        gutter = look()
      }
      if (distance <= gutter && isFree()) settle.begin(SETTLE_MS, () => setNear(true))
      else settle.stop()
    }

    function leaveWindow({ relatedTarget }: PointerEvent) {
      if (relatedTarget) return
      dwell.stop()
      settle.stop()
      setNear(false)
    }

    addEventListener('pointermove', move, { passive: true })
    document.addEventListener('pointerout', leaveWindow)
    return () => {
      dwell.stop()
      settle.stop()
      removeEventListener('pointermove', move)
      document.removeEventListener('pointerout', leaveWindow)
    }
  }, [side, reveals])
  return near
}
