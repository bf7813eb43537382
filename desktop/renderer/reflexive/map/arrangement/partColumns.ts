/*
 * Widens the gap between two related cards until the label of their relation fits in it. Relations
 * are handled one after another, and boxOf reads `places` anew each time, so a later relation is
 * measured against columns that earlier ones have already shifted. Heights never change.
 */
import { mapValues } from '../../../../shared/plain/mapValues'
import { labelFromAfar } from '../../../map/labelFromAfar'
import type { MapNode, MapPlaces } from '../../../map/MapGraph'
import { between, boxAt } from './boxes'
import type { ThemeHints } from './ThemeHints'

/** Moves columns apart, so that there is room for what is said of two cards that stand side by side. */
export function partColumns(
  nodes: readonly MapNode[],
  arranged: MapPlaces,
  { relations }: Pick<ThemeHints, 'relations'>,
): MapPlaces {
  let places = arranged
  const boxOf = (id: string) => {
    const [node, place] = [nodes.find((node) => node.id === id), places[id]]
    return node && place && boxAt(node, place)
  }
  for (const { from, to, label } of relations) {
    const [one, other] = [boxOf(from), boxOf(to)]
    if (!one || !other) continue
    const room = labelFromAfar(label, true)
    const beside = between(one.x, one.width, other.x, other.width)
    const below = between(one.y, one.height, other.y, other.height)
    if (beside < 0 || beside >= room.width || below >= room.height) continue
    // The cut runs through the middle of the gap, and whatever stands right of it shifts by the
    // width that is lacking: with a gap of 20 and a label of 50, by 30. Shifting that whole side
    // keeps its columns as far from each other as before.
    const middle = Math.max(one.x, other.x) - beside / 2
    const aside = (x: number) => (x > middle ? x + room.width - beside : x)
    places = mapValues(places, ({ x, y }) => ({ x: aside(x), y }))
  }
  return places
}
