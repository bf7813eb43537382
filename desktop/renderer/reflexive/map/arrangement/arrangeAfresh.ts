import { clamp } from '../../../../shared/plain/clamp'
import type { MapPlaces, MapPoint } from '../../../map/MapGraph'
import { around, type Box, boxAt } from './boxes'
import { hangCodes } from './codeStack'
import type { Distances, Family, ThemeHints } from './ThemeHints'

const MARGIN = 72
const MOST_COLUMNS = 8
/** The smallest scale at which everything should be in view. */
const SMALLEST = 0.75
/** Less than this isn't worth another column, or a place farther to the right. */
const [BETTER, HIGHER] = [0.001, 0.5]

interface View {
  width: number
  height: number
}

/** Stands cards with their codes in as many columns as show most of them at a good size. */
export function arrangeAfresh(
  families: readonly Family[],
  view: View,
  distances: Distances,
  { parents }: Pick<ThemeHints, 'parents'>,
): MapPlaces {
  const room = {
    width: Math.max(1, view.width - MARGIN),
    height: Math.max(1, view.height - MARGIN),
  }
  const fitting = Math.floor((room.width / SMALLEST + distances.beside) / distances.column)
  const most = clamp(fitting, 1, Math.min(MOST_COLUMNS, families.length))
  let best: { places: MapPlaces; score: number } | undefined
  for (let columns = 1; columns <= most; columns++) {
    const places = inColumns(families, columns, distances, parents)
    const { width, height } = around(boxesOf(families, places))
    const score = Math.min(1, room.width / width, room.height / height)
    if (!best || score > best.score + BETTER) best = { places, score }
  }
  return best?.places ?? {}
}

const boxesOf = (families: readonly Family[], places: MapPlaces): Box[] =>
  families.flatMap(({ card, codes }) =>
    [card, ...codes].flatMap((node) => {
      const place = places[node.id]
      return place ? [boxAt(node, place)] : []
    }),
  )

/** Each goes where the columns reach least far down, or under the theme that it is part of. */
function inColumns(
  families: readonly Family[],
  count: number,
  { column, beside, below, drop }: Distances,
  parents: ReadonlyMap<string, string>,
): MapPlaces {
  const feet: number[] = Array(count).fill(0)
  const columnOf = new Map<string, number>()
  const footAt = (start: number, span: number) => Math.max(...feet.slice(start, start + span))
  let places: MapPlaces = {}
  for (const { card, stack } of families) {
    const width = Math.max(card.width, stack.width)
    const height = card.height + (stack.height > 0 ? drop + stack.height : 0)
    const span =
      stack.columns.length > 1 ? clamp(Math.ceil((width + beside) / column), 1, count) : 1
    let start = 0
    for (let other = 1; other + span <= count; other++) {
      if (footAt(other, span) < footAt(start, span) - HIGHER) start = other
    }
    const under = columnOf.get(parents.get(card.id) ?? '')
    if (under !== undefined && under + span <= count) start = under
    columnOf.set(card.id, start)

    const top = footAt(start, span)
    const centre: MapPoint = {
      x: start * column + (span * column - beside) / 2,
      y: top + card.height / 2,
    }
    places = {
      ...places,
      [card.id]: centre,
      ...hangCodes(stack, centre.x - stack.width / 2, top + card.height + drop),
    }
    feet.fill(top + height + below, start, start + span)
  }
  return places
}
