/*
 * For each link in `named` whose label doesn't fit between its two nodes, pushes the source's
 * family away from the target by the length that is missing. The bodies are then separated and
 * settled before the next link's turn, so each label is measured against the places that earlier
 * pushes left.
 */
import { labelFromAfar } from './labelFromAfar'
import { linkedFamily } from './linkedFamily'
import { mapLinkLabelPlacement, mapLinkLabelSpan } from './linkGeometry'
import { type MapBody, settle } from './MapBody'
import type { MapLink, MapPoint } from './MapGraph'
import { separateMapBodies } from './separateMapBodies'

/** Whoever came to be related to somebody steps back, with all that hangs on them, until there is room for what is said of it. */
export function makeRoomForNames(
  bodies: readonly MapBody[],
  links: readonly MapLink[],
  named: readonly MapLink[],
  areCards = false,
): void {
  for (const { source: from, target: to, label = '' } of named) {
    const [source, target] = [from, to].map((id) => bodies.find((body) => body.id === id))
    if (!source || !target) continue
    const chip = labelFromAfar(label, areCards)
    const { gap, fits } = mapLinkLabelPlacement(source, target, chip)
    if (fits) continue
    const way = wayBack(source, target, areCards)
    // With a span of 90 and a gap of 60, the family moves by 30.
    const further = mapLinkLabelSpan(chip, way.x, way.y) - gap
    const { below } = linkedFamily(bodies, links, bodies.indexOf(source))
    // The target may itself hang below the source; moving it along would leave the gap as it was.
    const family = [...below]
      .map((index) => bodies[index] as MapBody)
      .filter((body) => body !== target)
    for (const body of family) {
      body.x += way.x * further
      body.y += way.y * further
    }
    const fixed = [...family, target]
    for (const body of fixed) body.held = true
    separateMapBodies(bodies)
    for (const body of fixed) body.held = false
    bodies.forEach(settle)
  }
}

/** Cards stay in their row or column. */
function wayBack(source: MapPoint, target: MapPoint, areCards: boolean): MapPoint {
  const [x, y] = [source.x - target.x, source.y - target.y]
  // Cards at the very same point part downwards, as a sign of 0 becomes 1.
  if (areCards)
    return Math.abs(x) > Math.abs(y) ? { x: Math.sign(x), y: 0 } : { x: 0, y: Math.sign(y) || 1 }
  const distance = Math.hypot(x, y)
  return distance > 0 ? { x: x / distance, y: y / distance } : { x: 1, y: 0 }
}
