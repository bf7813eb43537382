import type { MapGraph, MapNode, MapPlaces, MapPoint } from './MapGraph'

/** What was put onto another node, and stepped beside it with all that hangs on it. */
interface StepAside {
  id: string
  hostId: string
  ways: readonly { id: string; from: MapPoint; to: MapPoint }[]
}

/**
 * Where nodes stood before they were moved to somebody else, for as long as their map is open: whoever comes back, by
 * hand or by an undo, finds their place again.
 */
export class PlacesLeft {
  /** By node and parent, as seen from the parent. */
  private readonly ways = new Map<string, MapPoint>()
  private readonly steps: (StepAside & { wasLinked?: boolean })[] = []

  /** Hears where everybody stands before a map shows these nodes. */
  remember(places: MapPlaces, nodes: readonly MapNode[]): void {
    for (const { id, parent } of nodes) {
      const place = places[id]
      const upper = places[place?.parent ?? '']
      if (!place?.parent || !upper || place.parent === parent) continue
      this.ways.set(keyOf(id, place.parent), { x: place.x - upper.x, y: place.y - upper.y })
    }
  }

  rememberStep(step: StepAside): void {
    this.steps.push(step)
  }

  /** The same places, but for those who are back. */
  complete(places: MapPlaces, { nodes, links }: MapGraph): MapPlaces {
    const back = { ...places }
    for (const { id, parent = '' } of nodes) {
      const [way, upper] = [this.ways.get(keyOf(id, parent)), places[parent]]
      if (!way || !upper || places[id]?.parent === parent) continue
      back[id] = { x: upper.x + way.x, y: upper.y + way.y, parent }
    }
    for (const step of this.steps) {
      const isLinked = links.some((link) => link.source === step.hostId && link.target === step.id)
      // The link comes a moment after the step. Redone, it takes them beside it once more.
      if (isLinked || step.wasLinked) Object.assign(back, walk(places, step, isLinked))
      step.wasLinked ||= isLinked
    }
    return back
  }
}

const keyOf = (id: string, parent: string): string => JSON.stringify([id, parent])

/** Whoever was moved since then stays there. */
const walk = (places: MapPlaces, { ways }: StepAside, isForth: boolean): MapPlaces =>
  Object.fromEntries(
    ways.flatMap(({ id, from, to }) => {
      const [start, end] = isForth ? [from, to] : [to, from]
      const now = places[id]
      const isThere = now && Math.hypot(now.x - start.x, now.y - start.y) < 1
      return isThere ? [[id, { ...now, x: end.x, y: end.y }]] : []
    }),
  )
