/*
 * Finds room on a map where some nodes have places already. Cards come first and codes second,
 * because codes are hung from the place of their card. Both passes write into one shared set of
 * places and read the boxes from it again for each family, so whatever was placed a moment ago is
 * already in the way of the next.
 */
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
  // A copy, so the caller's places stay as they were while this one fills up.
  const places = { ...known }
  const boxesOf = (nodes: readonly MapNode[]): Box[] =>
    nodes.flatMap((node) => {
      const place = places[node.id]
      return place ? [boxAt(node, place)] : []
    })
  const cards = new Map(families.map(({ card }) => [card.id, card]))

  for (const { card } of families) {
    if (places[card.id]) continue
    // A parent counts just when it is among the families and has a place by now. One that comes
    // later in the order has none yet, and the card is placed as if it had no parent.
    const parent = cards.get(parents.get(card.id) ?? '')
    const above = parent && places[parent.id]
    places[card.id] = placeForCard(card, boxesOf(nodes), distances, above && boxAt(parent, above))
  }
  for (const { card, codes, stack } of families) {
    const at = places[card.id]
    if (!at || codes.length === 0) continue
    // The card itself is left out, but codes that hang from it already count as obstacles.
    const others = boxesOf(nodes.filter((node) => node !== card))
    const hanging = boxesOf(nodes.filter(({ parent }) => parent === card.id))
    Object.assign(places, placeForCodes(boxAt(card, at), stack, { others, hanging }, distances))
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
    // Nearer than other cards: with a distance of 64, the gap below the parent is 48.
    const y = parent.y + parent.height + 0.75 * below + card.height / 2
    const box = grown(boxAt(card, { x, y }), ROUND_CARD)
    if (!boxes.some((other) => overlaps(box, other))) return { x, y }
  }
  const all = around(boxes)
  // Estimates the columns from the extent: 600 wide, with gaps of 56 and columns of 328, gives 656
  // / 328 = 2.
  const count = Math.max(1, Math.round((all.width + beside) / column))
  // If the spot right below the parent is taken, its column is still the one candidate, and the
  // card goes below whatever reaches farthest down there.
  const starts = parent
    ? [centreOf(parent).x - card.width / 2]
    : Array.from({ length: count }, (_, index) => all.x + index * column)
  // An empty column answers with a foot one gap above the map, so that adding the gap again puts
  // the card level with the top.
  const footAt = (x: number) => {
    const inColumn = boxes.filter((box) => box.x < x + card.width && x < box.x + box.width)
    return inColumn.length > 0
      ? Math.max(...inColumn.map((box) => box.y + box.height))
      : all.y - below
  }
  const [first = 0, ...others] = starts
  // Another column must be higher by more than half a pixel, so near ties stay with the one
  // farther left.
  const start = others.reduce((best, x) => (footAt(x) < footAt(best) - 0.5 ? x : best), first)
  return { x: start + card.width / 2, y: footAt(start) + below + card.height / 2 }
}

/** Below their card, or on the side where they cover least; there, behind the codes that hang from it already. */
function placeForCodes(
  card: Box,
  stack: Family['stack'],
  { others, hanging }: { others: readonly Box[]; hanging: readonly Box[] },
  { beside, drop }: Distances,
): MapPlaces {
  const { width, height } = stack
  const centred = card.x + (card.width - width) / 2
  // The order is the order of preference: below, right, left, above. The last one moves up past
  // hanging codes, the others down.
  const sides = [
    { x: centred, y: card.y + card.height + drop },
    { x: card.x + card.width + 0.6 * beside, y: card.y },
    { x: card.x - 0.6 * beside - width, y: card.y },
    { x: centred, y: card.y - drop - height, isAbove: true },
  ].map(({ isAbove, ...side }) => behind({ ...side, width, height }, hanging, isAbove))
  const costOf = (side: Box) => {
    const box = grown(side, ROUND_CODES)
    return others.reduce((area, other) => area + overlapArea(box, other), 0)
  }
  // Another side must save more than one square pixel of covered area, so equal costs keep the
  // earlier side.
  const best = sides.reduce((best, side) => (costOf(side) < costOf(best) - 1 ? side : best))
  return hangCodes(stack, best.x, best.y)
}

/** Moves a box on, down or up, until it is clear of these. Each is passed once: fractions can't make it meet one again. */
function behind(box: Box, others: readonly Box[], goesUp = false): Box {
  const met = others.find((other) => overlaps(box, other, ROUND_CODES))
  if (!met) return box
  // Past a box at y 100 with height 28, the top moves down to 140.
  const y = goesUp ? met.y - ROUND_CODES - box.height : met.y + met.height + ROUND_CODES
  // With one box fewer each time, the recursion ends after at most as many moves as there are
  // boxes.
  const left = others.filter((other) => other !== met)
  return behind({ ...box, y }, left, goesUp)
}
