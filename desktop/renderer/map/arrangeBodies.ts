import { knownPlaces, placesOf } from './knownPlaces'
import type { LayoutRequest } from './LayoutRecords'
import type { LayoutChanges } from './layoutChanges'
import { type MapBody, restingBody, settle } from './MapBody'
import type { MapPlaces } from './MapGraph'
import { makeRoomForNames } from './makeRoomForNames'
import { isLarge } from './nearBodies'
import { placeAddedMapBodies } from './placeAddedMapBodies'
import { separateMapBodies } from './separateMapBodies'
import { tidyMap } from './tidyMap'

interface Arranged {
  bodies: MapBody[]
  /** The links don't have to draw anybody nearer any more. */
  isStable: boolean
}

/** Puts everybody where they belong, with room for what is new between them. */
export function arrangeBodies(
  request: LayoutRequest,
  changes: LayoutChanges,
  previous: ReadonlyMap<string, MapBody>,
  loadPlaces: () => MapPlaces,
): Arranged {
  const arranged = placeBodies(request, changes, previous, loadPlaces)
  const { relations, isTidied } = changes
  if (relations.length && !isTidied) {
    makeRoomForNames(arranged.bodies, request.graph.links, relations, request.claims)
  }
  return arranged
}

/**
 * Decides where everybody belongs: where they are or were last seen, with room for those who come new, or else laid
 * out afresh. A screen that has a way of its own to arrange its map is asked first, but not about mere sizes.
 */
function placeBodies(
  request: LayoutRequest,
  changes: LayoutChanges,
  previous: ReadonlyMap<string, MapBody>,
  loadPlaces: () => MapPlaces,
): Arranged {
  const { graph, arrangement, spacing, staysTidy = false } = request
  const isAdjusted =
    changes.goesOn && !changes.isNewView && (changes.isResized || changes.isRespaced)
  const isRespaced = isAdjusted && changes.isRespaced
  const startsOver = changes.isTidied || isRespaced
  const saved = startsOver ? {} : loadPlaces()
  const last = startsOver || changes.isNewView ? {} : placesOf(previous.values())
  const shown = request.left?.complete(last, graph) ?? last
  // Another arrangement stays as it was left: the one that is shown only says where to look for the others' places.
  const [own, others] = changes.isNavigated ? [saved, shown] : [shown, saved]
  const starts = knownPlaces(graph.nodes, own, others)
  const known = changes.isNavigated ? knownPlaces(graph.nodes, saved) : starts
  const [width, height] = [request.width || 900, request.height || 650]

  if (arrangement && !isAdjusted) {
    const places = arrangement(graph.nodes, Object.fromEntries(known), { width, height, spacing })
    const bodies = graph.nodes.map((node) => restingBody(node, places[node.id]))
    return { bodies: makeRoom(bodies, known), isStable: true }
  }
  if (known.size) {
    const bodies = placeAddedMapBodies(graph.nodes, graph.links, known, starts, previous)
    return { bodies, isStable: true }
  }
  return {
    bodies: tidyMap(graph.nodes, graph.links, width, height, spacing),
    isStable: startsOver || staysTidy || arrangement !== undefined || isLarge(graph.nodes.length),
  }
}

/** Only who is new moves out of the way of those who are known; then everybody does. */
function makeRoom(bodies: MapBody[], known: ReadonlyMap<string, unknown>): MapBody[] {
  for (const body of bodies) body.held = known.has(body.id)
  separateMapBodies(bodies)
  for (const body of bodies) body.held = false
  separateMapBodies(bodies)
  bodies.forEach(settle)
  return bodies
}
