import { mapBodyShape, spaceBetween } from '../MapBody'
import type { MapNode, MapPoint } from '../MapGraph'
import type { MapStage } from '../stage/MapStage'

/** World pixels beside a node, within which it was almost met. */
const NEAR = 48

const POINT = { r: 0, hx: 0, hy: 0 }

/** What a node could be put onto, each with its distance from a point of the map: below 0 inside it. */
function* linkTargets(stage: MapStage, source: MapNode, { x, y }: MapPoint) {
  const { scene, host, nodes } = stage
  const following = host.claims ? scene.drag?.following : undefined
  for (const node of nodes) {
    const body = scene.find(node.id)
    if (!body || node.id === source.id || following?.has(node.id)) continue
    if (!host.canLinkNodes?.(source, node)) continue
    const centre = scene.seen(body)
    const shape = mapBodyShape({ ...body, scale: 1 })
    yield { node, distance: spaceBetween(shape, POINT, x - centre.x, y - centre.y) }
  }
}

export function targetAt(stage: MapStage, source: MapNode, point: MapPoint): MapNode | undefined {
  for (const { node, distance } of linkTargets(stage, source, point)) {
    if (distance < 0) return node
  }
  return undefined
}

export function nearestTarget(
  stage: MapStage,
  source: MapNode,
  point: MapPoint,
): MapNode | undefined {
  let nearest: { node?: MapNode; distance: number } = { distance: NEAR }
  for (const target of linkTargets(stage, source, point)) {
    if (target.distance < nearest.distance) nearest = target
  }
  return nearest.node
}
