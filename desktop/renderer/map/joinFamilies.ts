import { type MapBody, mapBodyRadius } from './MapBody'

/**
 * Makes one large body of each member and those that it hosts, who stand in rings around it. Answers these bodies by
 * their members, and how to bring everybody where they are by then.
 */
export function joinFamilies(
  members: readonly MapBody[],
  /** By those that they host. */
  hosts: ReadonlyMap<MapBody, MapBody>,
  gap: number,
): { wholes: Map<MapBody, MapBody>; part: () => void } {
  const leaves = new Map<MapBody, Leaf[]>(members.map((member) => [member, []]))
  for (const [leaf, host] of hosts) leaves.get(host)?.push({ leaf, x: 0, y: 0 })
  const wholes = new Map<MapBody, MapBody>()
  for (const [member, own] of leaves) {
    const size = 2 * standInRings(own, mapBodyRadius(member), gap)
    wholes.set(member, own.length ? { ...member, width: size, height: size } : { ...member })
  }
  function part() {
    for (const [member, { x, y }] of wholes) {
      Object.assign(member, { x, y })
      for (const place of leaves.get(member) ?? []) {
        Object.assign(place.leaf, { x: x + place.x, y: y + place.y })
      }
    }
  }
  return { wholes, part }
}

/** Its place is seen from its host. */
interface Leaf {
  leaf: MapBody
  x: number
  y: number
}

/** Answers the radius of the whole family. */
function standInRings(leaves: readonly Leaf[], hostRadius: number, gap: number): number {
  let radius = hostRadius
  for (let first = 0; first < leaves.length; ) {
    const rest = leaves.slice(first)
    const size = rest.reduce((largest, { leaf }) => Math.max(largest, mapBodyRadius(leaf)), 0)
    const pitch = 2 * size + gap
    const nearest = radius + gap + size
    // All in one ring, as long as they are no farther out there than in a second one.
    const forAll = pitch / 2 / Math.sin(Math.PI / Math.max(2, rest.length))
    const fitting = Math.floor(Math.PI / Math.asin(pitch / 2 / nearest))
    const ring = forAll <= nearest + pitch ? rest : rest.slice(0, fitting)
    const middle = ring === rest ? Math.max(nearest, forAll) : nearest
    ring.forEach((place, at) => {
      const angle = (2 * Math.PI * at) / ring.length
      place.x = middle * Math.cos(angle)
      place.y = middle * Math.sin(angle)
    })
    radius = middle + size
    first += ring.length
  }
  return radius
}
