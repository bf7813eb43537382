import type { MapBody } from './MapBody'
import type { MapNode, MapPlaces, MapPoint } from './MapGraph'
import { isStorablePlace } from './mapPositions'

type Bodies = ReadonlyMap<string, MapBody>

/** Where those nodes belong that are shown already, or were shown before. */
export function knownPlaces(
  nodes: readonly MapNode[],
  previous: Bodies,
  saved: MapPlaces,
): Map<string, MapPoint> {
  const known = new Map<string, MapPoint>()
  for (const node of nodes) {
    const body = previous.get(node.id)
    const place = body ? shownPlace(node, body) : savedPlace(node, previous, saved)
    if (place) known.set(node.id, place)
  }
  return known
}

/** A node that hangs under another one by now looks for its place anew. */
const shownPlace = ({ parent }: MapNode, body: MapBody): MapPoint | undefined =>
  body.parent === parent ? body : undefined

/** A node that comes back keeps its distance from its parent, which may have been moved meanwhile. */
function savedPlace(
  { id, parent = '' }: MapNode,
  previous: Bodies,
  saved: MapPlaces,
): MapPoint | undefined {
  const place = saved[id]
  if (!place || !isStorablePlace(place) || (place.parent ?? parent) !== parent) return undefined
  const [parentNow, parentThen] = [previous.get(parent), saved[parent]]
  if (!parentNow || !parentThen) return place
  return { x: place.x + parentNow.x - parentThen.x, y: place.y + parentNow.y - parentThen.y }
}
