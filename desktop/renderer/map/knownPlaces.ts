import type { MapNode, MapPlaces, MapPoint } from './MapGraph'
import { isStorablePlace } from './mapPositions'

/**
 * Where those nodes belong that have a place already: their own one, or else one from elsewhere, at the same distance
 * from their parent. A node that hangs under another one by now looks for its place anew.
 */
export function knownPlaces(
  nodes: readonly MapNode[],
  own: MapPlaces,
  others: MapPlaces = {},
): Map<string, MapPoint> {
  const known = new Map<string, MapPoint>()
  for (const { id, parent = '' } of nodes) {
    const place = own[id] ?? others[id]
    if (!place || !isStorablePlace(place) || (place.parent ?? parent) !== parent) continue
    const [parentNow, parentThen] = [own[parent], others[parent]]
    const moved = !own[id] && parentNow && parentThen
    const way = moved ? { x: parentNow.x - parentThen.x, y: parentNow.y - parentThen.y } : STILL
    known.set(id, { x: place.x + way.x, y: place.y + way.y })
  }
  return known
}

const STILL: MapPoint = { x: 0, y: 0 }

/** Where everybody stands, and whom they hang under. */
export const placesOf = (nodes: Iterable<MapNode>): MapPlaces =>
  Object.fromEntries(Array.from(nodes, ({ id, x, y, parent = '' }) => [id, { x, y, parent }]))
