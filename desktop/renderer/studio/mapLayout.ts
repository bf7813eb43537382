import { keepEqual } from '../../shared/plain/keepEqual'
import { mapValues } from '../../shared/plain/mapValues'
import type { StudioMapLayout } from '../../shared/studio/methodWorkspace'
import type { MapPlaces } from '../map/MapGraph'
import { isStorablePlace } from '../map/mapPositions'
import { mapSpacingFactor } from '../map/mapPreferences'

/** Scaled to another spacing. */
export function placesAt(layout: StudioMapLayout | undefined, spacing: number): MapPlaces {
  if (!layout) return {}
  const ratio = mapSpacingFactor(spacing) / mapSpacingFactor(layout.spacing)
  return mapValues(layout.positions, ({ x, y }) => ({ x: x * ratio, y: y * ratio }))
}

/**
 * Lays newer places over those that are stored. What isn't on the map now keeps its place for when it returns. A place
 * that the store would refuse is left out: everything else would wait with it.
 */
export function layPlaces(
  stored: StudioMapLayout | undefined,
  { spacing, positions }: StudioMapLayout,
): StudioMapLayout {
  const all = { ...placesAt(stored, spacing), ...positions }
  const rounded = mapValues(all, ({ x, y }) => ({ x: Math.round(x), y: Math.round(y) }))
  const storable = Object.entries(rounded).filter(([, place]) => isStorablePlace(place))
  return keepEqual(stored, { spacing, positions: Object.fromEntries(storable) })
}
