import { clamp } from '../../../shared/plain/clamp'
import { labelFromAfar } from '../labelFromAfar'
import { linkedFamily } from '../linkedFamily'
import { alongLink } from '../linkGeometry'
import { MAP_BUBBLE_GAP, type MapBody, mapBodyRadius } from '../MapBody'
import type { MapPoint } from '../MapGraph'
import type { MapScene } from '../stage/MapScene'
import type { MapStage } from '../stage/MapStage'

/** Directions that are tried around a node, and how many times farther out each. */
const WAYS = 32
const RINGS = 5
/** World pixels that show of the link between the two. */
const APART = 60

/**
 * What was put onto another node stands beside it, with all that hangs on it: on the side that it came from, or the
 * nearest one where it covers nothing, and no node covers its links.
 */
export function standBeside(
  { scene, motion, arrangement }: MapStage,
  sourceId: string,
  targetId: string,
): void {
  const stepBeside = () => {
    const [source, target] = [scene.find(sourceId), scene.find(targetId)]
    if (!source || !target) return
    const surroundings = surroundingsOf(scene, source, target)
    const { family, room } = surroundings
    const spots = spotsAround(target, source, room).filter((spot) => isFree(spot, surroundings))
    const spot = spots.find((spot) => isInSight(spot, surroundings)) ?? spots[0]
    if (!spot) return
    const [x, y] = [spot.x - source.x, spot.y - source.y]
    const ways = family.map((body) => {
      const from = { x: body.x, y: body.y }
      const to = { x: body.x + x, y: body.y + y }
      Object.assign(body, to)
      return { id: body.id, from, to }
    })
    arrangement.left.rememberStep({ id: sourceId, hostId: targetId, ways })
  }
  motion.rearrange(stepBeside, sourceId, targetId)
  arrangement.reveal([sourceId, targetId])
}

type Line = readonly [from: MapPoint, to: MapPoint]

interface Circle extends MapPoint {
  radius: number
}

interface Surroundings {
  /** The node with all that hangs on it, and the radius of the circle around it that holds them. */
  family: readonly MapBody[]
  room: number
  /** Other nodes, and what is said between them. */
  others: readonly Circle[]
  lines: readonly Line[]
  /** Whom the node will be linked to. */
  hosts: readonly MapBody[]
}

function surroundingsOf(scene: MapScene, source: MapBody, target: MapBody): Surroundings {
  const { staying, links } = scene
  const { below } = linkedFamily(staying, links, staying.indexOf(source))
  const family = staying.filter((_, index) => below.has(index))
  const others = staying.filter((_, index) => !below.has(index))
  const hosts = new Set([target])
  const [lines, labels]: [Line[], Circle[]] = [[], []]
  for (const link of links) {
    const from = others.find(({ id }) => id === link.source)
    const to = others.find(({ id }) => id === link.target)
    if (from && link.target === source.id) hosts.add(from)
    if (!from || !to) continue
    lines.push([from, to])
    if (!link.label) continue
    const middle = alongLink({ start: from, end: to }, 0.5)
    labels.push({ ...middle, radius: labelFromAfar(link.label).width / 2 })
  }
  return {
    family,
    room: Math.max(...family.map((body) => between(body, source) + mapBodyRadius(body))),
    others: [...others.map((body) => ({ ...body, radius: mapBodyRadius(body) })), ...labels],
    lines,
    hosts: [...hosts],
  }
}

const isFree = (spot: MapPoint, { room, others, lines }: Surroundings): boolean =>
  others.every((other) => between(spot, other) > room + other.radius + MAP_BUBBLE_GAP) &&
  lines.every((line) => distanceTo(line, spot) > room + MAP_BUBBLE_GAP / 2)

const isInSight = (spot: MapPoint, { others, hosts }: Surroundings): boolean =>
  hosts.every((host) =>
    others.every(
      (other) => between(other, host) < 1 || distanceTo([host, spot], other) > other.radius,
    ),
  )

const between = (one: MapPoint, other: MapPoint): number =>
  Math.hypot(other.x - one.x, other.y - one.y)

/** From the nearest ones outwards, and there from the side of the source to the other one. */
function spotsAround(target: MapBody, source: MapPoint, room: number): MapPoint[] {
  const first = Math.atan2(source.y - target.y, source.x - target.x)
  return Array.from({ length: WAYS * RINGS }, (_, at) => {
    const [ring, way] = [Math.floor(at / WAYS), at % WAYS]
    const turn = (way % 2 ? 1 : -1) * Math.ceil(way / 2) * ((2 * Math.PI) / WAYS)
    const distance = mapBodyRadius(target) + APART + room * (1 + ring)
    return {
      x: target.x + distance * Math.cos(first + turn),
      y: target.y + distance * Math.sin(first + turn),
    }
  })
}

function distanceTo([start, end]: Line, point: MapPoint): number {
  const [x, y] = [end.x - start.x, end.y - start.y]
  const share = ((point.x - start.x) * x + (point.y - start.y) * y) / Math.max(1, x * x + y * y)
  return between(alongLink({ start, end }, clamp(share, 0, 1)), point)
}
