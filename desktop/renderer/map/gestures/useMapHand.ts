import { useEffect, useState } from 'react'
import type { MapStage } from '../stage/MapStage'
import { MapHand } from './MapHand'

/** The hand that works on a map, with what the whole window tells it. */
export function useMapHand(stage: MapStage): MapHand {
  const [hand] = useState(() => new MapHand(stage))
  useEffect(() => {
    addEventListener('keydown', hand.changeKeys)
    addEventListener('keyup', hand.changeKeys)
    addEventListener('blur', hand.cancel)
    // Before the studio hears of it.
    addEventListener('keydown', stage.drops.undo, true)
    return () => {
      removeEventListener('keydown', hand.changeKeys)
      removeEventListener('keyup', hand.changeKeys)
      removeEventListener('blur', hand.cancel)
      removeEventListener('keydown', stage.drops.undo, true)
      stage.drops.leave()
    }
  }, [hand, stage])
  return hand
}
