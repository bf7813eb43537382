import { useState } from 'react'
import { useDesk } from '../StudioDesk'
import type { MapContent } from './MapContent'
import { type ThemeMap, useMap } from './ThemeMap'

/**
 * While something is changed from the map, its content stays as it was: what was stored comes in together with where
 * it went.
 */
export function useStillContent(map: ThemeMap, latest: MapContent): MapContent {
  const isChanging = useMap(map, (state) => state.isChanging || state.building !== undefined)
  const isLinking = useDesk(map.desk, (state) => state.isLinking)
  const isRestoring = useDesk(map.desk, (state) => state.isRestoring)
  const [still, hold] = useState<MapContent>()
  const isOver = !isChanging || isRestoring
  if (isOver && still) hold(undefined)
  if (!isOver && isLinking && !still) hold(latest)
  return isOver ? latest : (still ?? latest)
}
