/*
 * Takes a code out of the stack under its parent theme and stands it between that theme and the
 * nearest other holder, on the first spot where it touches no card. Codes take their turns in the
 * order of `nodes`, and each move is written to `places` at once, so later codes make way for
 * earlier ones. A code for which no spot is free stays in its stack.
 */
import type { MapNode, MapPlaces, MapPoint } from '../../../map/MapGraph'
import { boxAt, grown, overlaps } from './boxes'
import { CODE_GAP } from './codeStack'
import type { ThemeHints } from './ThemeHints'

/** How far from the middle between two cards a code is tried, in steps to each side. */
const STEP = 18
const STEPS = 8
const ROUND_CODE = 10
const SAME_COLUMN = 0.5

/** Stands codes that several themes hold between two of them, wherever there is room. */
export function placeSharedCodes(
  nodes: readonly MapNode[],
  arranged: MapPlaces,
  { holders }: Pick<ThemeHints, 'holders'>,
): MapPlaces {
  // A copy, because the turns below write into it while the caller keeps `arranged`.
  const places = { ...arranged }
  for (const code of nodes) {
    const parent = code.parent ?? ''
    const [then, from] = [places[code.id], places[parent]]
    const others = holders.get(code.id)?.filter((id) => id !== parent) ?? []
    const to =
      from &&
      nearestOf(
        from,
        others.flatMap((id) => places[id] ?? []),
      )
    if (code.kind !== 'code' || !then || !to) continue
    // Gathered anew for each code, since an earlier turn may have moved codes and closed up
    // stacks.
    const taken = nodes.flatMap((node) => {
      const place = places[node.id]
      return place && node !== code ? [boxAt(node, place)] : []
    })
    const free = spotsBetween(from, to).find((spot) => {
      const box = grown(boxAt(code, spot), ROUND_CODE)
      return !taken.some((other) => overlaps(box, other))
    })
    // A code that already stands on its spot leaves no hole, so its stack must not close up.
    if (!free || (free.x === then.x && free.y === then.y)) continue
    places[code.id] = free
    // Closes the hole: codes of the same parent that stood lower in the same column move up by the
    // height of the code and one gap. They are compared with `then`, the place before the move.
    for (const { id, parent: own } of nodes) {
      const place = places[id]
      if (own !== parent || id === code.id || !place) continue
      const isBelow = Math.abs(place.x - then.x) < SAME_COLUMN && place.y > then.y
      if (isBelow) places[id] = { ...place, y: place.y - code.height - CODE_GAP }
    }
  }
  return places
}

const distance = (one: MapPoint, other: MapPoint) => Math.hypot(one.x - other.x, one.y - other.y)

const nearestOf = (from: MapPoint, places: readonly MapPoint[]): MapPoint | undefined =>
  places.reduce<MapPoint | undefined>(
    (nearest, place) =>
      !nearest || distance(from, place) < distance(from, nearest) ? place : nearest,
    undefined,
  )

/** The middle, then farther and farther down or to the right of it, then to the other side. */
function spotsBetween(from: MapPoint, to: MapPoint): MapPoint[] {
  const middle = { x: (from.x + to.x) / 2, y: (from.y + to.y) / 2 }
  // Two themes on one point have no distance; dividing by 1 instead keeps the numbers finite, and
  // every spot is then the middle.
  const length = distance(from, to) || 1
  const across = { x: -(to.y - from.y) / length, y: (to.x - from.x) / length }
  // Turns the direction so that it points down, or right when it is level. Two themes side by side
  // thus try the spot below first, whichever of them is the parent.
  const isUp = across.y < 0 || (across.y === 0 && across.x < 0)
  const sign = isUp ? -1 : 1
  const steps = Array.from({ length: STEPS }, (_, index) => (index + 1) * STEP)
  // The offsets are 0, then 18 to 144, then -18 to -144: one whole side is tried before the other.
  return [0, ...steps, ...steps.map((step) => -step)].map((step) => ({
    x: middle.x + across.x * sign * step,
    y: middle.y + across.y * sign * step,
  }))
}
