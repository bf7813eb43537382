import type { MapKind, MapNode } from '../MapGraph'
import type { Showing } from '../stage/MapArrangement'
import type { MapStage } from '../stage/MapStage'

/** All that the elements of a map are drawn from. */
export interface MapDrawing extends Showing {
  stage: MapStage
  /** Nodes as the screen gave them, before anybody chose their sizes. */
  given: ReadonlyMap<string, MapNode>
  /** Of the kinds of nodes, as this map calls them. */
  words: Readonly<Record<MapKind, string>>
  /** Nodes that others hang under. */
  parents: ReadonlySet<string>
}
