import type { MapPaperLink, MapPaperNode } from '../../map/MapGraph'

export const isRound = ({ w, h }: Pick<MapPaperNode, 'w' | 'h'>): boolean => Math.abs(w - h) < 1

/** From a node's centre to its edge, in a direction of length 1. */
function reach(node: MapPaperNode, ux: number, uy: number): number {
  if (isRound(node)) return node.w / 2
  const along = (half: number, part: number) => half / Math.max(Math.abs(part), 1e-6)
  return Math.min(along(node.w / 2, ux), along(node.h / 2, uy))
}

/** The ends of a link at the edges of its nodes, and the point that a curved one leans to. */
function endsOf({ bend }: MapPaperLink, source: MapPaperNode, target: MapPaperNode) {
  const [dx, dy] = [target.x - source.x, target.y - source.y]
  const distance = Math.max(1, Math.hypot(dx, dy))
  const [ux, uy] = [dx / distance, dy / distance]
  // A straight link stays a little clear of both nodes.
  const from = (node: MapPaperNode) =>
    bend ? reach(node, ux, uy) : Math.min(distance / 2, reach(node, ux, uy) + 3)
  const [start, end] = [from(source), from(target)]
  return {
    start: { x: source.x + ux * start, y: source.y + uy * start },
    end: { x: target.x - ux * end, y: target.y - uy * end },
    lean: {
      x: (source.x + target.x) / 2 - uy * distance * bend,
      y: (source.y + target.y) / 2 + ux * distance * bend,
    },
  }
}

export function pathOf(link: MapPaperLink, source: MapPaperNode, target: MapPaperNode): string {
  const { start, end, lean } = endsOf(link, source, target)
  const via = link.bend ? `Q${lean.x} ${lean.y} ` : 'L'
  return `M${start.x} ${start.y}${via}${end.x} ${end.y}`
}

/** How far along a curve its name can stand: in the middle if there is room. */
const PLACES = [0.5, 0.42, 0.58, 0.34, 0.66, 0.26, 0.74, 0.18, 0.82]

/** Where the name of a curved link covers least of the cards. */
export function placeOfName(
  link: MapPaperLink,
  source: MapPaperNode,
  target: MapPaperNode,
  name: Size,
  nodes: readonly MapPaperNode[],
) {
  const { start, end, lean } = endsOf(link, source, target)
  const places = PLACES.map((along) => {
    const on = (axis: 'x' | 'y') =>
      (1 - along) ** 2 * start[axis] + 2 * along * (1 - along) * lean[axis] + along ** 2 * end[axis]
    const place = { x: on('x'), y: on('y') }
    const covered = nodes.reduce((sum, node) => sum + shared({ ...place, ...name }, node), 0)
    return { ...place, covered }
  })
  return places.reduce((best, place) => (place.covered < best.covered ? place : best))
}

type Size = Pick<MapPaperNode, 'w' | 'h'>
type Box = Pick<MapPaperNode, 'x' | 'y' | 'w' | 'h'>

/** The area that two boxes have in common, given by their centres. */
function shared(one: Box, other: Box): number {
  const width = (one.w + other.w) / 2 - Math.abs(one.x - other.x)
  const height = (one.h + other.h) / 2 - Math.abs(one.y - other.y)
  return (
    Math.max(0, Math.min(width, one.w, other.w)) * Math.max(0, Math.min(height, one.h, other.h))
  )
}
