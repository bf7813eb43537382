import { addTo } from '../../shared/plain/addTo'
import type { MapGraph, MapLink } from './MapGraph'

/** A node, all that hangs below it, and all that any of these hang under. Without an id, every node. */
export function connectedTrace({ nodes, links }: MapGraph, id: string): Set<string> {
  if (!id) return new Set(nodes.map((node) => node.id))
  const family = new Set([id])
  follow(family, links, 'source', 'target')
  follow(family, links, 'target', 'source')
  return family
}

type End = 'source' | 'target'

/** The set grows while it is gone through, so that each id is followed once. */
function follow(found: Set<string>, links: readonly MapLink[], from: End, to: End): void {
  const next = new Map<string, string[]>()
  for (const link of links) addTo(next, link[from], link[to])
  for (const id of found) for (const further of next.get(id) ?? []) found.add(further)
}
