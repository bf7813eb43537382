import type { CSSProperties, DragEvent, ReactNode } from 'react'
import type { IconName } from '../frame/controls/iconPaths'
import type { ActionMenuItem } from '../frame/menus/ActionMenu'
import type {
  MapGraph,
  MapKind,
  MapLink,
  MapNode,
  MapPaperSnapshot,
  MapPlaces,
  MapPoint,
  MapPositionStore,
  MapTransfer,
} from './MapGraph'
import type { ScaleRange } from './mapCamera'

/** What a screen gives to the map canvas that it hosts. Only the first lines are needed. */
export interface MapHost extends MapWords, MapLinking, MapMenus, MapLooks {
  graph: MapGraph
  /** Names the arrangement: places are kept under it. Another key is another map, or another part of this one. */
  storageKey: string
  /** Names the view, with the sizes of its single nodes and its place in the window; else the storage key. */
  viewKey?: string
  /** Keeps the places, in place of the page's own storage. */
  positionStore?: MapPositionStore
  /** Where the spacing, movement and sizes of this kind of map are kept. */
  feelKey?: string
  /** The screen's own way to lay out a map. */
  arrangement?: MapArrangement
  /** A new map stays as it is laid out: its links would draw its nodes to other distances. */
  staysTidy?: boolean
  transfer?: MapTransfer
  /** Where the arrangement is kept for printing. */
  paperKey?: string
  onPrint?: (snapshot: MapPaperSnapshot) => void

  /** A node id, or empty. */
  selected: string
  select: (node: MapNode) => void
  /** What a fit shows; empty for all. */
  focusIds: readonly string[]
  /** Some nodes are still to come: a map that is opening shows what is in focus once more when they are there. */
  isIncomplete?: boolean
  /** When it changes, the map shows what is in focus. "es:…" is a statement to show. */
  focusKey: string
  /** `reveal` moves the map no further than needed, and leaves its scale. */
  frameFocus?: 'fit' | 'reveal'
  /** A node to be in view whenever the focus changes. */
  revealed?: string
}

/** What the map says, and what stands around it. */
interface MapWords {
  /** The accessible name. */
  label: string
  /** The heading while the map fills the window. */
  title?: string
  caption?: ReactNode
  /** Beside the map. */
  detail?: ReactNode
  /** When it changes, what stands beside the map starts at its top. */
  detailKey?: unknown
  /** First in the toolbar. */
  toolbar?: ReactNode
  /** The toolbar is grouped, and stands in `toolbarHost` unless the map fills the window. */
  grouped?: boolean
  toolbarHost?: Element | null
  kindLabels?: Partial<Record<MapKind, string>>
  /** Else the kinds of nodes; null for none. */
  legend?: ReactNode
  /** Over the map. */
  canvasCorner?: ReactNode
  canvasContext?: ReactNode
  /** The context stands in a band of its own above the map. */
  contextBand?: boolean
  gestureHint?: boolean
}

/** What happens when something is dragged onto a node. */
export interface MapLinking {
  canLinkNodes?: (source: MapNode, target: MapNode) => boolean
  /** The next drop waits until what this answers is done. */
  linkNodes?: (source: MapNode, target: MapNode, drop: MapDrop) => unknown
  /** Something else is being changed: what is dropped meanwhile is asked for once more, and linked, after that. */
  isBusy?: boolean
  /** Whether a node that can be linked pulls along what hangs on it, or moves alone. */
  elasticLinking?: boolean | ((node: MapNode) => boolean)
  /** Says what letting go here will do. Something from outside the map has no source. */
  dropText?: (target: MapNode, source?: MapNode, keys?: { alt: boolean }) => string
  missText?: (source: MapNode) => string
  /** Let go beside every target; `near` is one that was almost met. */
  onMiss?: (source: MapNode, near: MapNode | undefined) => void
  /**
   * Asks how two nodes relate, after a drag from one onto the other and when the link's label is pressed. Answers the
   * name, or nothing when there is none.
   */
  nameLink?: (source: MapNode, target: MapNode, current?: string) => unknown
  /** False where a new link has its name already. */
  nameOnLink?: boolean
  /** Labels are shown, and can be pressed. */
  linkLabels?: boolean
  selectLink?: (source: MapNode, target: MapNode) => void
  unlinkNodes?: (source: MapNode, target: MapNode) => void
  /** Of what is dragged in from elsewhere on the screen. Only personal themes take it. */
  canDropOnNode?: (node: MapNode, event: DragEvent) => boolean
  dropOnNode?: (node: MapNode, drop: OutsideDrop) => unknown
}

/** How a drag ended, in window pixels. */
export interface MapDrop extends MapPoint {
  alt: boolean
}

/** What was dragged in from elsewhere, and where it was let go, in window pixels. */
interface OutsideDrop extends MapPoint {
  /** By the type of its data. */
  data: ReadonlyMap<string, string>
}

export interface MapMenus {
  /** Opens the screen's own menu for a node. */
  nodeMenu?: (node: MapNode, at: MapPoint) => void
  /** Names the button that opens it; without a name there is none. */
  nodeMenuLabel?: (node: MapNode) => string | undefined
  nodeAction?: (node: MapNode) => MapNodeAction | undefined
  /** Of the map as a whole. */
  canvasActions?: readonly ActionMenuItem[]
}

/** The small button beside a node. */
export interface MapNodeAction {
  label: string
  icon: IconName
  active?: boolean
  disabled?: boolean
  onClick: () => void
}

interface MapLooks {
  /** Nodes and links have the colours of participants, or of the kinds of nodes. */
  colourMode?: 'participant' | 'category'
  /** The map of theme cards: a card that is dropped on another goes back, and a press with Control starts nothing. */
  claims?: boolean
  /** How far a link leans to one side; 0 is straight. */
  bend?: (link: MapLink) => number
  /** First in the node. */
  nodeToken?: (node: MapNode) => ReactNode
  /** In place of all that a node shows. */
  nodeContent?: (node: MapNode) => ReactNode
  nodeProps?: (node: MapNode) => MapNodeProps | undefined
  zoomRange?: ScaleRange
  fitRange?: ScaleRange
  /** Below this scale the map carries `data-distant`. */
  distantBelow?: number
}

export interface MapNodeProps {
  style?: CSSProperties
  /** Each becomes a `data-` attribute. */
  data?: Readonly<Record<string, string | number | boolean | undefined>>
  /** The accessible name. */
  label?: string
  expanded?: boolean
}

export type MapArrangement = (
  nodes: readonly MapNode[],
  /** Places that are to stay; none for an arrangement from scratch. */
  known: MapPlaces,
  view: { width: number; height: number; spacing: number },
) => MapPlaces
