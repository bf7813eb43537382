import { advanceMapLinkedDrag } from './advanceMapLinkedDrag'
import type { MapLinkedDrag } from './createMapLinkedDrag'
import type { MapBody } from './MapBody'
import { passesFor } from './nearBodies'

/** The longest that a map settles after a drag, in milliseconds. */
export const SETTLE_MS = 1800

const lastPasses = ({ nodes }: MapLinkedDrag) => passesFor(nodes.length, 80, 2)

/** Lets everybody come to rest at once. */
export function settleMapLinkedDrag(drag: MapLinkedDrag): void {
  for (let step = 0, quiet = 0; step < 240 && quiet < 8; step++) {
    quiet = advanceMapLinkedDrag(drag, 1 / 60) < 0.035 ? quiet + 1 : 0
  }
  drag.clearContacts(lastPasses(drag))
  for (const node of drag.nodes) Object.assign(node, { vx: 0, vy: 0 })
}

/**
 * Brings everybody to where they belong: whoever drops a node at once has left those that follow it on the way, and
 * those that lean over to it where they would stay from then on.
 */
export function catchUpInDrag({ nodes, places, homes }: MapLinkedDrag): void {
  for (const [index, { x, y }] of homes) {
    const node = nodes[index]
    if (node && !node.held) Object.assign(node, { x, y })
  }
  for (const [index, { parent, x, y }] of places) {
    const [node, upper] = [nodes[index], nodes[parent]]
    if (node && upper && !node.held) Object.assign(node, { x: upper.x + x, y: upper.y + y })
  }
}

/** Takes over where the drag has brought everybody. How far each one had drifted doesn't count. */
export function commitMapLinkedDrag(drag: MapLinkedDrag, bodies: readonly MapBody[]): void {
  drag.clearContacts(lastPasses(drag))
  for (const body of bodies) {
    const [node, start] = [drag.byId.get(body.id), drag.start.get(body.id)]
    if (!node || !start) continue
    const [x, y] = [node.x - start.x, node.y - start.y]
    if (Math.abs(x) > 1e-9 || Math.abs(y) > 1e-9) {
      body.x += x
      body.y += y
      body.homeX = body.x
      body.homeY = body.y
    }
    body.vx = 0
    body.vy = 0
    if (body.id === drag.grabbedId) body.held = false
  }
}
