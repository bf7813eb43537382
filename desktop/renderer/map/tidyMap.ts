import { clamp } from '../../shared/plain/clamp'
import { joinFamilies } from './joinFamilies'
import { labelFromAfar } from './labelFromAfar'
import { MAP_BUBBLE_GAP, type MapBody, restingBody, settle } from './MapBody'
import type { MapLink, MapNode } from './MapGraph'
import { boxAround } from './mapCamera'
import { isLarge } from './nearBodies'
import { packClusters } from './packClusters'
import {
  type Cluster,
  compress,
  relaxCluster,
  spread,
  swapPlaces,
  type Tether,
} from './relaxCluster'

/** Lays a whole map out afresh: what is linked together, and all of it as large as the viewport allows. */
export function tidyMap(
  items: readonly MapNode[],
  links: readonly MapLink[],
  viewportWidth: number,
  viewportHeight: number,
  spacing: number,
): MapBody[] {
  if (!items.length) return []
  const gap = MAP_BUBBLE_GAP + 12 + 0.8 * clamp(spacing, 0, 100)
  const bodies = items.map((item) => restingBody(item))
  const clusters = findClusters(bodies, links)
  for (const cluster of clusters) {
    if (isLarge(items.length)) {
      untangle(cluster, gap)
      continue
    }
    // Bodies don't pass each other while they relax, so that each has to start near those that it hangs on.
    if (hostsOfLeaves(cluster.tethers).size) untangle(cluster, gap)
    compress(cluster, gap)
    relaxCluster(cluster, gap)
  }
  packClusters(
    clusters.map(({ members }) => members),
    28 + gap,
    viewportWidth,
    viewportHeight,
  )
  const centre = boxAround(bodies)
  for (const body of bodies) {
    body.x -= centre.x
    body.y -= centre.y
    settle(body)
  }
  return bodies
}

/**
 * Those that hang on a single other one stand around it, and all of them then take part as one large body. That goes on
 * as long as such bodies are several around another: rings around a mere pair would double the map each time.
 */
function untangle(cluster: Cluster, gap: number, least = 1): void {
  const hosts = hostsOfLeaves(cluster.tethers, least)
  if (!hosts.size) {
    spread(cluster, gap)
    if (!isLarge(cluster.members.length)) swapPlaces(cluster)
    relaxCluster(cluster, gap)
    return
  }
  const heads = cluster.members.filter((member) => !hosts.has(member))
  const { wholes, part } = joinFamilies(heads, hosts, gap)
  const tethers = cluster.tethers.flatMap(([from, to, words]): Tether[] => {
    const [one, other] = [wholes.get(from), wholes.get(to)]
    return one && other ? [[one, other, words]] : []
  })
  untangle({ members: [...wholes.values()], tethers }, gap, 3)
  part()
}

/** The bodies that hang on a single other one, with that one, wherever there are enough of them. */
function hostsOfLeaves(tethers: readonly Tether[], least = 1): Map<MapBody, MapBody> {
  const beside = new Map<MapBody, Set<MapBody>>()
  for (const [from, to] of [...tethers, ...tethers.map(([from, to]) => [to, from] as const)]) {
    beside.set(from, (beside.get(from) ?? new Set()).add(to))
  }
  const hosts = new Map<MapBody, MapBody>()
  for (const [host, neighbours] of beside) {
    const leaves = [...neighbours].filter((body) => beside.get(body)?.size === 1)
    if (neighbours.size === 1 || leaves.length < least) continue
    for (const leaf of leaves) hosts.set(leaf, host)
  }
  return hosts
}

/** The bodies that hang together, each cluster from its first one outwards. */
function findClusters(bodies: readonly MapBody[], links: readonly MapLink[]): Cluster[] {
  const byId = new Map(bodies.map((body) => [body.id, body]))
  const beside = new Map<MapBody, MapBody[]>(bodies.map((body) => [body, []]))
  const from = new Map<MapBody, Tether[]>(bodies.map((body) => [body, []]))
  for (const link of links) {
    const [source, target] = [byId.get(link.source), byId.get(link.target)]
    if (!source || !target) continue
    beside.get(source)?.push(target)
    beside.get(target)?.push(source)
    from.get(source)?.push([source, target, link.label ? labelFromAfar(link.label) : undefined])
  }
  const seen = new Set<MapBody>()
  const clusters: Cluster[] = []
  for (const first of bodies) {
    if (seen.has(first)) continue
    const members = new Set([first])
    // Grows while it is gone through.
    for (const member of members) for (const next of beside.get(member) ?? []) members.add(next)
    for (const member of members) seen.add(member)
    const tethers = [...members].flatMap((member) => from.get(member) ?? [])
    clusters.push({ members: [...members], tethers })
  }
  return clusters
}
