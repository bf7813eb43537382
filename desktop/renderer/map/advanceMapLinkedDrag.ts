import { clamp } from '../../shared/plain/clamp'
import type { MapLinkedDrag } from './createMapLinkedDrag'
import type { MapBody } from './MapBody'
import type { MapPoint } from './MapGraph'

/** Force for each pixel that a tether is too long, and how much of it holds between equals. */
const TETHER = 45
const RELATED = 0.3
/** How firmly a node is held near its home, for its mass. */
const HOLD = 36
/** How firmly a node follows the one that it hangs under. */
const FOLLOW = 70
const DAMPING_RATIO = 0.8
/** Pixels a second. */
const TOP_SPEED = 1400

/** Steps a second. */
const RATE = 120
/** Seconds that a drag goes on by at most: a frame that took longer never makes anybody jump. */
export const LONGEST = 0.05

/** Lets a drag go on by some seconds, and answers how far the node went that moved most. */
export function advanceMapLinkedDrag(drag: MapLinkedDrag, seconds: number): number {
  const duration = clamp(seconds, 0, LONGEST)
  if (duration === 0) return 0
  const before = drag.nodes.map(({ x, y }) => ({ x, y }))
  const steps = Math.max(1, Math.ceil(duration * RATE - 1e-9))
  for (let step = 0; step < steps; step++) {
    move(drag, duration / steps)
    drag.clearContacts(4)
  }
  return drag.nodes.reduce((farthest, { x, y }, index) => {
    const { x: fromX, y: fromY } = before[index] as MapPoint
    return Math.max(farthest, Math.hypot(x - fromX, y - fromY))
  }, 0)
}

function move(drag: MapLinkedDrag, time: number): void {
  const forces = tetherForces(drag)
  drag.nodes.forEach((node, index) => {
    if (node.held) {
      node.vx = 0
      node.vy = 0
      return
    }
    const place = drag.places.get(index)
    const parent = place && drag.nodes[place.parent]
    if (parent) follow(node, parent, place, time)
    else
      swing(
        node,
        forces[index] as MapPoint,
        drag.mass[index] as number,
        drag.homes.get(index),
        time,
      )
    const speed = Math.hypot(node.vx, node.vy)
    if (speed > TOP_SPEED) {
      node.vx *= TOP_SPEED / speed
      node.vy *= TOP_SPEED / speed
    }
    node.x += node.vx * time
    node.y += node.vy * time
  })
}

/** From the grabbed node up to what it hangs under, and while it is held also to its equals. */
function tetherForces({ nodes, tethers, chain, grabbedId, byId }: MapLinkedDrag): MapPoint[] {
  const forces = nodes.map(() => ({ x: 0, y: 0 }))
  const isHeld = byId.get(grabbedId)?.held === true
  for (const { source, target, length, soft } of tethers) {
    const [one, other] = [nodes[source] as MapBody, nodes[target] as MapBody]
    const pulls = soft
      ? isHeld && (one.id === grabbedId || other.id === grabbedId)
      : chain.has(target)
    if (!pulls) continue
    const [x, y] = [other.x - one.x, other.y - one.y]
    const distance = Math.max(1, Math.hypot(x, y))
    // An equal isn't pushed away by a node that comes near: it may be what that is to be put on.
    const stretch = soft ? Math.max(0, distance - length) * RELATED : distance - length
    const pull = (stretch * TETHER) / distance
    const [upper, lower] = [forces[source] as MapPoint, forces[target] as MapPoint]
    upper.x += x * pull
    upper.y += y * pull
    lower.x -= x * pull
    lower.y -= y * pull
  }
  return forces
}

/** Draws a node to its place beside its parent, at the parent's speed. */
function follow(node: MapBody, parent: MapBody, place: MapPoint, time: number): void {
  const damping = Math.exp(-2 * Math.sqrt(FOLLOW) * time)
  const speed = (own: number, parents: number, missing: number) =>
    parents + (own - parents + missing * FOLLOW * time) * damping
  node.vx = speed(node.vx, parent.vx, parent.x + place.x - node.x)
  node.vy = speed(node.vy, parent.vy, parent.y + place.y - node.y)
}

function swing(
  node: MapBody,
  force: MapPoint,
  mass: number,
  home: MapPoint | undefined,
  time: number,
): void {
  const hold = home ? HOLD * mass : 0
  const { x, y } = home ?? node
  const damping = Math.exp(-2 * DAMPING_RATIO * Math.sqrt((TETHER + hold) / mass) * time)
  node.vx = (node.vx + ((force.x + (x - node.x) * hold) / mass) * time) * damping
  node.vy = (node.vy + ((force.y + (y - node.y) * hold) / mass) * time) * damping
}
