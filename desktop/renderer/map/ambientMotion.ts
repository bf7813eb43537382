import { hashText } from '../../shared/plain/hashText'
import { MAP_BUBBLE_GAP, type MapBody, mapBodyRadius } from './MapBody'
import type { MapLink, MapPoint } from './MapGraph'
import { bodiesAround, passesFor } from './nearBodies'
import { separatorWithOffsets } from './separatorWithOffsets'

/** How far a body drifts from where it rests, in world pixels. */
export const MAX_MAP_EXCURSION = 24

const TAU = 2 * Math.PI

/** A map at rest that drifts a little, as if afloat. Where its bodies rest doesn't change. */
export interface MapAmbientMotion {
  nodes: readonly AmbientNode[]
  byId: ReadonlyMap<string, AmbientNode>
  tethers: readonly { a: number; b: number; length: number }[]
}

/** Its `x` and `y` are where it rests. */
export interface AmbientNode extends MapBody {
  offset: MapPoint
  /** World pixels a second. */
  velocity: MapPoint
  /** Seconds that it has drifted. */
  time: number
  phase: number
  /** Those that it could come near. */
  neighbours: readonly number[]
}

export function createMapAmbientMotion(
  anchors: readonly MapBody[],
  links: readonly MapLink[] = [],
): MapAmbientMotion {
  const neighbours = findNeighbours(anchors)
  const nodes = anchors.map((anchor, index) => ({
    ...anchor,
    offset: { x: 0, y: 0 },
    velocity: { x: 0, y: 0 },
    time: 0,
    phase: (hashText(anchor.id) / 2 ** 32) * TAU,
    neighbours: neighbours[index] as number[],
  }))
  const indexes = new Map(nodes.map(({ id }, index) => [id, index]))
  return {
    nodes,
    byId: new Map(nodes.map((node) => [node.id, node])),
    tethers: links.flatMap(({ source, target }) => {
      const [a, b] = [indexes.get(source), indexes.get(target)]
      const [one, other] = [anchors[a ?? -1], anchors[b ?? -1]]
      if (a === undefined || b === undefined || !one || !other) return []
      return [{ a, b, length: Math.hypot(other.x - one.x, other.y - one.y) }]
    }),
  }
}

function findNeighbours(anchors: readonly MapBody[]): number[][] {
  const leeway = MAP_BUBBLE_GAP + 2 * MAX_MAP_EXCURSION + 12
  const around = bodiesAround(
    Float64Array.from(anchors, ({ x }) => x),
    Float64Array.from(anchors, ({ y }) => y),
    Float64Array.from(anchors, mapBodyRadius),
  )
  return anchors.map((anchor, index) =>
    (around[index] ?? [])
      .filter((at) => {
        const other = anchors[at] as MapBody
        const reach = mapBodyRadius(anchor) + mapBodyRadius(other) + leeway
        return Math.hypot(other.x - anchor.x, other.y - anchor.y) <= reach
      })
      .sort((one, other) => one - other),
  )
}

/** The same drift around new places; who was there before goes on as it was. */
export function rebaseMapAmbientMotion(
  motion: MapAmbientMotion,
  anchors: readonly MapBody[],
  links: readonly MapLink[],
): MapAmbientMotion {
  const rebased = createMapAmbientMotion(anchors, links)
  for (const node of rebased.nodes) {
    const before = motion.byId.get(node.id)
    if (!before) continue
    node.offset = { ...before.offset }
    node.velocity = { ...before.velocity }
    node.time = before.time
  }
  return rebased
}

/** Whether the drift is still around where the bodies rest. */
export const ambientLayoutMatches = (
  { nodes, byId }: MapAmbientMotion,
  anchors: readonly MapBody[],
): boolean =>
  nodes.length === anchors.length &&
  anchors.every(({ id, x, y, width, height }) => {
    const node = byId.get(id)
    return node?.x === x && node.y === y && node.width === width && node.height === height
  })

/** Keeps bodies apart both where they rest and where they have drifted to. */
export function separateMapWithAmbientMotion(
  bodies: readonly MapBody[],
  { byId }: MapAmbientMotion,
): void {
  const offsets = bodies.map(({ id }) => byId.get(id)?.offset ?? { x: 0, y: 0 })
  separatorWithOffsets(bodies, offsets)(passesFor(bodies.length, 80, 2))
}
