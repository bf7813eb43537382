import type { MapNode, MapPlaces, MapPoint } from './MapGraph'

/**
 * Where nodes stood beside those that they don't hang under any more, for as long as their map is open: whoever comes
 * back finds their place again.
 */
export class PlacesLeft {
  /** By node and parent, as seen from the parent. */
  private readonly ways = new Map<string, MapPoint>()

  /** Hears where everybody stands before a map shows these nodes. */
  remember(places: MapPlaces, nodes: readonly MapNode[]): void {
    for (const { id, parent } of nodes) {
      const place = places[id]
      const upper = places[place?.parent ?? '']
      if (!place?.parent || !upper || place.parent === parent) continue
      this.ways.set(keyOf(id, place.parent), { x: place.x - upper.x, y: place.y - upper.y })
    }
  }

  /** The same places, but for those who are back with somebody. */
  complete(places: MapPlaces, nodes: readonly MapNode[]): MapPlaces {
    const back = nodes.flatMap(({ id, parent = '' }) => {
      const [way, upper] = [this.ways.get(keyOf(id, parent)), places[parent]]
      const isBack = way && upper && places[id]?.parent !== parent
      return isBack ? [[id, { x: upper.x + way.x, y: upper.y + way.y, parent }] as const] : []
    })
    return back.length > 0 ? { ...places, ...Object.fromEntries(back) } : places
  }
}

const keyOf = (id: string, parent: string): string => JSON.stringify([id, parent])
