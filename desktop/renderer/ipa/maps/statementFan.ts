import type { CaseStatement } from '../../../shared/ipa/caseStatements'
import { statementMarker } from '../../audio/audioMarks'
import type { MapGraph, MapNode, MapPoint } from '../../map/MapGraph'
import { inheritParticipant, link, node } from './nodes'

export type FanStatement = Pick<CaseStatement, 'key' | 'text' | 'quote' | 'color'>

/** More than these stand in a cluster. */
const MOST_ON_ARC = 10
/** Of the arc, in radians. */
const SPREAD = 2.9

const COMPACT = { compact: true, width: 134, height: 134 }
/** From the middle of one statement in a cluster to the next. */
const APART = 156
const GOLDEN_ANGLE = Math.PI * (3 - Math.sqrt(5))
const MOST_PASSES = 240

/** Statements around their theme, on the side that the angle points to. */
export function statementFan(
  parent: MapNode,
  statements: readonly FanStatement[],
  angle = 0,
): MapGraph {
  const isClustered = statements.length > MOST_ON_ARC
  const places = isClustered
    ? clusterPlaces(statements.length, angle)
    : arcPlaces(statements.length, angle)
  const nodes = statements.map(({ key, text, quote, color }, index) => {
    const { x, y } = places[index] ?? { x: 0, y: 0 }
    return node(`es:${key}`, 'es', text, parent.x + x, parent.y + y, {
      ...{ parent: parent.id, quote, colour: statementMarker(color) },
      ...inheritParticipant(parent),
      ...(isClustered && COMPACT),
    })
  })
  return { nodes, links: nodes.map((one) => link(parent, one)) }
}

function arcPlaces(count: number, angle: number): MapPoint[] {
  const radius = Math.max(200, 48 * count)
  return Array.from({ length: count }, (_, index) => {
    const turn = count === 1 ? angle : angle - SPREAD / 2 + (SPREAD * index) / (count - 1)
    return { x: radius * Math.cos(turn), y: radius * Math.sin(turn) }
  })
}

/** A spiral whose statements are pushed apart until none lies on another. */
function clusterPlaces(count: number, angle: number): MapPoint[] {
  const points = Array.from({ length: count }, (_, index) => {
    const turn = index * GOLDEN_ANGLE + angle
    const radius = 80 * Math.sqrt(index + 0.5)
    return { x: radius * Math.cos(turn), y: 0.88 * radius * Math.sin(turn) }
  })
  for (let pass = 0; pass < MOST_PASSES && pushApart(points); pass++);
  const across = extent(points.map(({ x }) => x))
  const down = extent(points.map(({ y }) => y))
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)]
  const distance = Math.min(reach(across.size, cos), reach(down.size, sin))
  return points.map(({ x, y }) => ({
    x: distance * cos + x - across.middle,
    y: distance * sin + y - down.middle,
  }))
}

/** Answers whether any two had to move. */
function pushApart(points: MapPoint[]): boolean {
  let hasMoved = false
  for (const [index, a] of points.entries()) {
    for (let other = index + 1; other < points.length; other++) {
      const b = points[other] as MapPoint
      const dx = b.x - a.x || 0.01
      const dy = b.y - a.y || 0.01
      const [overX, overY] = [APART - Math.abs(dx), APART - Math.abs(dy)]
      if (overX <= 0 || overY <= 0) continue
      hasMoved = true
      const [axis, way, over] =
        overX < overY ? (['x', dx, overX] as const) : (['y', dy, overY] as const)
      const shift = (Math.sign(way) * (over + 0.1)) / 2
      a[axis] -= shift
      b[axis] += shift
    }
  }
  return hasMoved
}

function extent(values: readonly number[]): { size: number; middle: number } {
  const [least, most] = [Math.min(...values), Math.max(...values)]
  return { size: most - least + COMPACT.width, middle: (least + most) / 2 }
}

/** How far away a cluster of this size stands clear of the theme, along one axis. */
const reach = (size: number, share: number): number =>
  Math.abs(share) > 0.001 ? (size / 2 + 120) / Math.abs(share) : Number.POSITIVE_INFINITY
