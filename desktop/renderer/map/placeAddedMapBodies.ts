import { clamp } from '../../shared/plain/clamp'
import { clearIncomingSpace } from './clearIncomingSpace'
import { type MapBody, restingBody, settle } from './MapBody'
import type { MapLink, MapNode, MapPoint } from './MapGraph'
import { boxAround } from './mapCamera'
import { isLarge } from './nearBodies'
import { placeHundreds } from './placeHundreds'
import { separateMapBodies } from './separateMapBodies'
import { stepMap } from './stepMap'

type Places = ReadonlyMap<string, MapPoint>

/**
 * Leaves everybody at the place that is known for them, and finds room for all others, near where they start from.
 * Whoever comes back to a place that somebody has taken by now gives way.
 */
export function placeAddedMapBodies(
  nodes: readonly MapNode[],
  links: readonly MapLink[],
  known: Places,
  starts = known,
  /** Who is on the map already. */
  shown: Pick<ReadonlySet<string>, 'has'> = new Set(),
): MapBody[] {
  const bodies = startingBodies(nodes, known, starts)
  const arriving = bodies.filter(({ held }) => !held)
  if (isLarge(arriving.length)) {
    placeHundreds(bodies, links)
  } else if (arriving.length) {
    const steps = Math.min(200, 22_000 / bodies.length)
    for (let step = 0; step < steps; step++) stepMap(bodies, links)
    // Pushing newcomers about takes long in a large map: there, each one goes by itself.
    if (!isLarge(bodies.length)) separateMapBodies(bodies)
    const besides = (body: MapBody) => bodies.filter((other) => other !== body)
    for (const body of arriving) clearIncomingSpace(body, besides(body))
  }
  for (const body of bodies) body.held = known.has(body.id) && shown.has(body.id)
  separateMapBodies(bodies)
  for (const body of bodies) body.held = false
  separateMapBodies(bodies)
  bodies.forEach(settle)
  return bodies
}

/** Those who have a place are held there. */
function startingBodies(nodes: readonly MapNode[], known: Places, starts: Places): MapBody[] {
  const bringInside = among([...known.values()])
  const byId = new Map(nodes.map((node) => [node.id, node]))
  const started = new Map(starts)

  /** Beside its parent, as the graph has it; else as near to the graph's own place as the others stand. */
  function start(node: MapNode): MapPoint {
    const place = started.get(node.id)
    if (place) return place
    started.set(node.id, node)
    const parent = byId.get(node.parent ?? '')
    const beside = parent && start(parent)
    const own = beside
      ? { x: node.x + beside.x - parent.x, y: node.y + beside.y - parent.y }
      : bringInside(node)
    started.set(node.id, own)
    return own
  }
  return nodes.map((node) => ({ ...restingBody(node, start(node)), held: known.has(node.id) }))
}

/** Answers a function that brings a point in among the given ones, if there are any. */
function among(points: readonly MapPoint[]): (point: MapPoint) => MapPoint {
  if (!points.length) return (point) => point
  const { x, y, width, height } = boxAround(
    points.map((point) => ({ ...point, width: 0, height: 0 })),
  )
  return (point) => ({
    x: clamp(point.x, x - width / 2, x + width / 2),
    y: clamp(point.y, y - height / 2, y + height / 2),
  })
}
