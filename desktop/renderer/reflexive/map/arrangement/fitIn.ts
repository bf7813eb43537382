import type { MapNode, MapPlaces, MapPoint } from '../../../map/MapGraph'
import { around, type Box, boxAt, centreOf, grown, overlapArea, overlaps } from './boxes'
import { hangCodes } from './codeStack'
import type { Distances, Family, ThemeHints } from './ThemeHints'

/** Free around a card that goes right below its parent, and around codes. */
const ROUND_CARD = 8
const ROUND_CODES = 12

/** Finds places for the cards and codes of these families that have none. Whoever has one stays there. */
export function fitIn(
  nodes: readonly MapNode[],
  families: readonly Family[],
  known: MapPlaces,
  distances: Distances,
  { parents }: Pick<ThemeHints, 'parents'>,
): MapPlaces {
  const places = { ...known }
  const boxes = (except?: MapNode): Box[] =>
    nodes.flatMap((node) => {
      const place = places[node.id]
      return place && node !== except ? [boxAt(node, place)] : []
    })
  const cards = new Map(families.map(({ card }) => [card.id, card]))

  for (const { card } of families) {
    if (places[card.id]) continue
    const parent = cards.get(parents.get(card.id) ?? '')
    const above = parent && places[parent.id]
    places[card.id] = placeForCard(card, boxes(), distances, above && boxAt(parent, above))
  }
  for (const { card, codes, stack } of families) {
    const at = places[card.id]
    if (!at || codes.length === 0) continue
    Object.assign(places, placeForCodes(boxAt(card, at), stack, boxes(card), distances))
  }
  return places
}

function placeForCard(
  card: { width: number; height: number },
  boxes: readonly Box[],
  { column, beside, below }: Distances,
  parent: Box | undefined,
): MapPoint {
  if (boxes.length === 0) return { x: 0, y: 0 }
  if (parent) {
    const { x } = centreOf(parent)
    const y = parent.y + parent.height + 0.75 * below + card.height / 2
    const box = grown(boxAt(card, { x, y }), ROUND_CARD)
    if (!boxes.some((other) => overlaps(box, other))) return { x, y }
  }
  const all = around(boxes)
  const count = Math.max(1, Math.round((all.width + beside) / column))
  const starts = parent
    ? [centreOf(parent).x - card.width / 2]
    : Array.from({ length: count }, (_, index) => all.x + index * column)
  const footAt = (x: number) => {
    const inColumn = boxes.filter((box) => box.x < x + card.width && x < box.x + box.width)
    return inColumn.length > 0
      ? Math.max(...inColumn.map((box) => box.y + box.height))
      : all.y - below
  }
  const [first = 0, ...others] = starts
  const start = others.reduce((best, x) => (footAt(x) < footAt(best) - 0.5 ? x : best), first)
  return { x: start + card.width / 2, y: footAt(start) + below + card.height / 2 }
}

/** Below their card, or on the side where they cover least. */
function placeForCodes(
  card: Box,
  stack: Family['stack'],
  others: readonly Box[],
  { beside, drop }: Distances,
): MapPlaces {
  const { width, height } = stack
  const centred = card.x + (card.width - width) / 2
  const sides = [
    { x: centred, y: card.y + card.height + drop },
    { x: card.x + card.width + 0.6 * beside, y: card.y },
    { x: card.x - 0.6 * beside - width, y: card.y },
    { x: centred, y: card.y - drop - height },
  ]
  const costOf = (side: MapPoint) => {
    const box = grown({ ...side, width, height }, ROUND_CODES)
    return others.reduce((area, other) => area + overlapArea(box, other), 0)
  }
  const best = sides.reduce((best, side) => (costOf(side) < costOf(best) - 1 ? side : best))
  return hangCodes(stack, best.x, best.y)
}
