import { type DragTether, type LinkedFamily, linkedFamily } from './linkedFamily'
import type { MapBody } from './MapBody'
import type { MapLink, MapPoint } from './MapGraph'
import { separatorWithOffsets } from './separatorWithOffsets'

/** A drag in which links are elastic: what hangs on the grabbed node follows it, and others lean in or give way. */
export interface MapLinkedDrag {
  grabbedId: string
  /** Copies of the bodies, where they are shown. */
  nodes: readonly MapBody[]
  byId: ReadonlyMap<string, MapBody>
  /** By id, where each one was shown, and how far it had drifted from where it rests. */
  start: ReadonlyMap<string, MapPoint & { offset: MapPoint }>
  tethers: readonly DragTether[]
  /** By index, for those that follow the one they hang under: its index, and how they stand to it. */
  places: ReadonlyMap<number, MapPoint & { parent: number }>
  /** By index, for those that are drawn back to where they were. */
  homes: ReadonlyMap<number, MapPoint>
  mass: readonly number[]
  /** The indexes of the grabbed node and of all that it hangs under. */
  chain: ReadonlySet<number>
  /** The ids of the grabbed node and of all that hangs below it. */
  following: ReadonlySet<string>
  /** Pushes the nodes apart, where they are shown and where they will rest, and answers the largest shift. */
  clearContacts: (passes: number) => number
}

const AT_REST: MapPoint = { x: 0, y: 0 }

export function createMapLinkedDrag(
  bodies: readonly MapBody[],
  links: readonly MapLink[],
  grabbedId: string,
  /** How the map drifts, by id. */
  drift: ReadonlyMap<string, { offset: MapPoint }> = new Map(),
): MapLinkedDrag {
  const offsets = bodies.map(({ id }) => ({ ...(drift.get(id)?.offset ?? AT_REST) }))
  const nodes = bodies.map((body, index) => {
    const { x, y } = offsets[index] as MapPoint
    // Participants are what a map of many interviews hangs on.
    const held = body.held || body.id === grabbedId || body.id.startsWith('case:')
    return { ...body, x: body.x + x, y: body.y + y, vx: 0, vy: 0, held }
  })
  const grabbed = nodes.findIndex(({ id }) => id === grabbedId)
  const family = linkedFamily(nodes, links, grabbed)
  return {
    grabbedId,
    nodes,
    byId: new Map(nodes.map((node) => [node.id, node])),
    start: new Map(
      nodes.map(({ id, x, y }, index) => [id, { x, y, offset: offsets[index] as MapPoint }]),
    ),
    tethers: family.tethers,
    ...tiesOf(nodes, family, grabbed),
    mass: nodes.map((_, index) => 1 + 0.5 * family.countBelow(index)),
    chain: family.chain,
    following: new Set([...family.below].map((index) => (nodes[index] as MapBody).id)),
    clearContacts: separatorWithOffsets(
      nodes,
      offsets.map(({ x, y }) => ({ x: -x, y: -y })),
    ),
  }
}

/** Parents of the grabbed node lean in and return; whoever else hangs under somebody follows them. */
function tiesOf(
  nodes: readonly MapBody[],
  { connected, parents, chain }: LinkedFamily,
  grabbed: number,
): Pick<MapLinkedDrag, 'places' | 'homes'> {
  const places = new Map<number, MapPoint & { parent: number }>()
  const homes = new Map<number, MapPoint>()
  for (const index of connected) {
    if (index === grabbed) continue
    const { x, y } = nodes[index] as MapBody
    const parent = parents.get(index) ?? -1
    const upper = nodes[parent]
    if (!upper || chain.has(index)) homes.set(index, { x, y })
    else places.set(index, { parent, x: x - upper.x, y: y - upper.y })
  }
  return { places, homes }
}
