import type { MapBody } from './MapBody'
import type { MapGraph, MapPoint, MapTransfer } from './MapGraph'
import type { MapArrangement } from './MapHost'
import type { PlacesLeft } from './placesLeft'

/** What a map has to show from now on. */
export interface LayoutRequest {
  /** In the sizes and with the spacing that were chosen. */
  graph: MapGraph
  storageKey: string
  viewKey: string
  spacing: number
  /** Another text whenever nodes get other sizes or shapes. */
  sizes: string
  /** How often the researcher has had this map tidied. */
  tidied: number
  transfer?: MapTransfer
  /** Where in the world the transfer began. */
  origin?: MapPoint
  focusKey: string
  selected: string
  revealed?: string
  arrangement?: MapArrangement
  /** The map of theme cards. */
  claims?: boolean
  staysTidy?: boolean
  left?: PlacesLeft
  /** What was named when this arrangement was last shown. */
  loadRoomGiven?: () => readonly string[] | undefined
  /** Of the viewport. */
  width: number
  height: number
  /** False under reduced motion. */
  moves: boolean
}

/** What it has shown until now. */
export interface ShownMap {
  /** Those that are leaving included. */
  bodies: readonly MapBody[]
  /** By id, where each of them is seen, drift and all. */
  seen: ReadonlyMap<string, MapPoint>
  /** While bodies fly, they are at home where they will land. */
  isFlying: boolean
  drawn: MapGraph
  last?: LastLayout
}

/** What the last layout was made for. */
export interface LastLayout {
  graph: MapGraph
  storageKey: string
  viewKey: string
  spacing: number
  sizes: string
  tidied: number
  /** The last transfer that was shown; 0 for none. */
  transferId: number
  /** The focus that the camera was last set for. */
  framedFocus: string
}

export const NOTHING_SHOWN: ShownMap = {
  bodies: [],
  seen: new Map(),
  isFlying: false,
  drawn: { nodes: [], links: [] },
}
