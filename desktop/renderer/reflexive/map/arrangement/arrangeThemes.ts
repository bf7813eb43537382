/*
 * Decides where the cards and codes of the thematic map stand. If no node has a place yet, the map
 * is laid out afresh, its columns are parted, shared codes are placed and the whole is centred. As
 * soon as one node has a place, that layout is skipped and fitIn finds room for the rest around
 * what is there. Both ways start from familiesOf, which fixes the order that the later steps work
 * through.
 */
import type { MapNode, MapPlaces } from '../../../map/MapGraph'
import type { MapArrangement } from '../../../map/MapHost'
import { arrangeAfresh } from './arrangeAfresh'
import { around, boxAt, centreOf } from './boxes'
import { stackCodes } from './codeStack'
import { fitIn } from './fitIn'
import { partColumns } from './partColumns'
import { placeSharedCodes } from './placeSharedCodes'
import { distancesAt, type Family, type ThemeHints } from './ThemeHints'

/**
 * Stands themes in the order in which they are read, each with its codes below it, and codes of two themes between
 * them. Cards that have a place never move.
 */
export const arrangeThemes =
  (hints: ThemeHints): MapArrangement =>
  (nodes, known, { width, height, spacing }) => {
    const distances = distancesAt(spacing)
    // Goes by the nodes, so places known for ids that are no longer on the map are dropped.
    const there = nodes.flatMap(({ id }) => (known[id] ? [[id, known[id]] as const] : []))
    if (there.length > 0) {
      const kept = Object.fromEntries(there)
      // Codes that have a place are left out of the stacks, or they would be hung a second time.
      // The cards all stay in, because fitIn looks up parents among them.
      const families = familiesOf(nodes, hints, ({ id }) => !kept[id])
      return placeSharedCodes(nodes, fitIn(nodes, families, kept, distances, hints), hints)
    }
    const families = familiesOf(nodes, hints)
    const arranged = partColumns(
      nodes,
      arrangeAfresh(families, { width, height }, distances, hints),
      hints,
    )
    // Centring comes last, as the steps before it can change the extent. The other way skips it,
    // since it would shift cards that must stay.
    return centred(nodes, placeSharedCodes(nodes, arranged, hints))
  }

/** Cards in their order, with the codes to be placed: those that other themes hold too come first. */
function familiesOf(
  nodes: readonly MapNode[],
  { order, holders }: ThemeHints,
  isPlaced: (code: MapNode) => boolean = () => true,
): Family[] {
  const ranks = new Map(order.map((id, rank) => [id, rank]))
  // Themes missing from the order come after those in it, and the loose card after them.
  const rankOf = ({ id, kind }: MapNode) =>
    kind === 'loose' ? Number.POSITIVE_INFINITY : (ranks.get(id) ?? order.length)
  const isShared = ({ id }: MapNode) => (holders.get(id)?.length ?? 0) > 1
  // The filter makes a new array, so sorting leaves nodes as it was. Equal ranks are caught first
  // because infinity minus infinity is NaN.
  return nodes
    .filter(({ kind }) => kind !== 'code')
    .sort((one, other) => (rankOf(one) === rankOf(other) ? 0 : rankOf(one) - rankOf(other)))
    .map((card) => {
      const codes = nodes.filter(
        (node) => node.kind === 'code' && node.parent === card.id && isPlaced(node),
      )
      const sorted = [...codes.filter(isShared), ...codes.filter((code) => !isShared(code))]
      return { card, codes: sorted, stack: stackCodes(sorted) }
    })
}

function centred(nodes: readonly MapNode[], places: MapPlaces): MapPlaces {
  const placed = nodes.flatMap((node) => {
    const place = places[node.id]
    return place ? [{ id: node.id, place, box: boxAt(node, place) }] : []
  })
  // Without boxes, around would give infinite edges and the middle would be NaN.
  if (placed.length === 0) return places
  const middle = centreOf(around(placed.map(({ box }) => box)))
  return Object.fromEntries(
    placed.map(({ id, place }) => [id, { x: place.x - middle.x, y: place.y - middle.y }]),
  )
}
