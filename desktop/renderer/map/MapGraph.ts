/** What a screen hands to the map canvas, and what the canvas hands back. All places are in world pixels. */

const MAP_KINDS = ['theme', 'code', 'case', 'pet', 'get', 'es', 'loose'] as const
/** `pet` is a personal theme, `get` a group theme, `es` a statement, `loose` the statements without a theme. */
export type MapKind = (typeof MAP_KINDS)[number]

export interface MapPoint {
  x: number
  y: number
}

export interface MapPlace extends MapPoint {
  /** The node that it hung under by then: it moves along with that one while it isn't shown. */
  parent?: string
}

/** By node id. */
export type MapPlaces = Record<string, MapPlace>

export interface MapGraph {
  nodes: readonly MapNode[]
  links: readonly MapLink[]
}

export interface MapNode {
  /** Links, places, sizes, selection and focus go by it. */
  id: string
  kind: MapKind
  label: string
  /** Where the screen would put its centre. */
  x: number
  y: number
  /** The same width and height make a circle, different ones a card. */
  width: number
  height: number
  /** The node it hangs under. */
  parent?: string
  participantId?: string
  participantLabel?: string
  /** One of the six participant colours, 0 to 5. */
  participantIndex?: number
  /** The rim of a statement. */
  colour?: string
  quote?: string
  /** A short line with a count. */
  badge?: string
  /** How many nodes hang under it, for a closed card. */
  count?: number
  /** Drawn small, because its neighbours stand close. */
  compact?: boolean
}

export interface MapLink {
  /** The upper end: a theme above its code, a parent above its child. */
  source: string
  target: string
  /** Length at rest. */
  length: number
  label?: string
  /** `relation` and `relation-memo` join two equals; the target of any other link hangs under its source. */
  kind?: string
}

/** Nodes that have just moved into another one. */
export interface MapTransfer {
  /** Grows with each transfer; the canvas shows each one once. */
  id: number
  nodeIds: readonly string[]
  targetId: string
  /** Where they were dropped, in window pixels: they fly in from there. */
  origin?: MapPoint
  /** Old ids by new ones, for nodes that got another id with the move. */
  previousIds?: Readonly<Record<string, string>>
  /** The target was made for them. */
  named?: boolean
}

/** Keeps arrangements in place of the page's own storage. */
export interface MapPositionStore {
  /** Places scaled to this spacing. Without an answer, the page's own storage is asked. */
  load(spacing: number, storageKey: string): MapPlaces | undefined
  /** Called after each time the map settles, so often with places that are stored already. */
  save(spacing: number, places: MapPlaces, storageKey: string): void
}

/** The map as it was last arranged, for printing. */
export interface MapPaperSnapshot {
  nodes: readonly MapPaperNode[]
  links: readonly MapPaperLink[]
  shape: 'cards' | 'circles'
  /** ISO 8601. */
  taken: string
}

export interface MapPaperNode extends MapPoint {
  id: string
  kind: MapKind
  parent?: string
  w: number
  h: number
  colour?: string
  /** Its `participantIndex`. */
  participant?: number
}

export interface MapPaperLink {
  source: string
  target: string
  kind?: string
  /** How far it leans to one side; 0 is straight. */
  bend: number
}
