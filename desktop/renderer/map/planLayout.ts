import { arrangeBodies } from './arrangeBodies'
import { bodiesBefore, comeAndGo } from './comeAndGo'
import { type Flight, flightOf } from './flight'
import type { LastLayout, LayoutRequest, ShownMap } from './LayoutRecords'
import { type LayoutChanges, layoutChanges } from './layoutChanges'
import { linkKey } from './linkKey'
import type { MapBody } from './MapBody'
import type { MapGraph, MapNode, MapPlaces } from './MapGraph'

export interface LayoutPlan {
  last: LastLayout
  /** With the nodes and links that are still leaving. */
  drawn: MapGraph
  /** Whether there is an earlier arrangement to return to: one from before, none any more, or this one from now on. */
  undo: 'stays' | 'ends' | 'begins'
  /** Without it, nobody has to move. */
  layout?: Layout
}

export interface Layout {
  /** Where everybody starts; they belong at their homes. */
  bodies: readonly MapBody[]
  flight?: Flight
  /** The links don't have to draw anybody nearer any more. */
  isStable: boolean
  camera: CameraPlan
  /** A node that was made just now. */
  flashes?: string
}

export interface CameraPlan {
  /** Whether the map is framed: with what is in focus, or with all of it. */
  frames: false | 'focus' | 'all'
  isAtOnce: boolean
  /** Groups of nodes to bring into view then, one after the other. */
  reveals: readonly (readonly string[])[]
}

/**
 * Decides what becomes of a map whose graph, sizes, spacing, view or transfer have changed. The places of the last time
 * are only asked for when they are needed; if the storage key has changed, the map has been saved before.
 */
export function planLayout(
  request: LayoutRequest,
  map: ShownMap,
  loadPlaces: () => MapPlaces,
): LayoutPlan {
  const changes = layoutChanges(request, map)
  const plan = { last: nextLast(request, map, changes), undo: undoAfter(changes) }
  if (!asksForLayout(changes)) {
    const leaving = map.bodies.filter(({ retiring }) => retiring)
    return { ...plan, drawn: withLeaving(request.graph, map.drawn, leaving) }
  }
  const before = bodiesBefore(map, changes.transfer)
  const staying = new Map([...before].filter(([, { retiring }]) => !retiring))
  const { bodies: arranged, isStable } = arrangeBodies(request, changes, staying, loadPlaces)
  const moves = request.moves && changes.goesOn
  const bodies = moves ? comeAndGo(arranged, before, request, changes.transfer) : arranged
  return {
    ...plan,
    drawn: withLeaving(request.graph, map.drawn, bodies.slice(arranged.length)),
    layout: {
      bodies,
      flight: moves ? flightOf(bodies) : undefined,
      isStable,
      camera: {
        frames: framesAfter(request, changes) && (changes.isTidied ? 'all' : 'focus'),
        isAtOnce: !moves,
        reveals: revealsAfter(request, changes, before),
      },
      flashes: changes.transfer?.named ? changes.transfer.targetId : undefined,
    },
  }
}

const asksForLayout = (changes: LayoutChanges): boolean =>
  changes.isRestructured ||
  changes.isResized ||
  changes.isRespaced ||
  changes.isTidied ||
  changes.isNewView ||
  changes.isNavigated ||
  changes.relations.length > 0 ||
  changes.transfer !== undefined

/** Tidying and another spacing can be taken back, until the map is another one. */
function undoAfter(changes: LayoutChanges): LayoutPlan['undo'] {
  const { isRestructured, isResized, isNewView, isNavigated } = changes
  if (isRestructured || isResized || isNewView || isNavigated) return 'ends'
  return changes.isTidied || changes.isRespaced ? 'begins' : 'stays'
}

const isStatement = (id: string) => id.startsWith('es:')

function framesAfter({ revealed, selected }: LayoutRequest, changes: LayoutChanges): boolean {
  const leadsElsewhere =
    changes.isNavigated && !changes.awaited && !revealed && !isStatement(selected)
  return !changes.goesOn || changes.isTidied || changes.isNewView || leadsElsewhere
}

function nextLast(request: LayoutRequest, { last }: ShownMap, changes: LayoutChanges): LastLayout {
  const { graph, storageKey, viewKey, spacing, sizes, tidied, focusKey } = request
  const isFramed =
    changes.awaited !== undefined || (framesAfter(request, changes) && !isStatement(focusKey))
  return {
    graph,
    storageKey,
    viewKey,
    spacing,
    sizes,
    tidied,
    transferId: changes.transfer?.id ?? last?.transferId ?? 0,
    framedFocus: isFramed ? focusKey : (last?.framedFocus ?? ''),
  }
}

function revealsAfter(
  { graph, selected, arrangement }: LayoutRequest,
  { transfer, relations, goesOn, isNavigated, isNewView, isTidied }: LayoutChanges,
  before: ReadonlyMap<string, MapBody>,
): string[][] {
  if (!goesOn) return []
  const reveals: string[][] = []
  const node = graph.nodes.find(({ id }) => id === selected)
  const then = before.get(selected)
  if (transfer) reveals.push(transfer.nodeIds.slice(0, 1))
  else if (node && then && !then.retiring && then.parent !== node.parent) reveals.push([selected])
  if (!isTidied) reveals.push(...relations.map(({ source, target }) => [source, target]))
  if (arrangement && !isNavigated && !isNewView && !isTidied) {
    // Where loose codes are gathered comes and goes by itself, as when a theme is archived.
    const isMade = ({ id, kind, parent }: MapNode) => !parent && kind !== 'loose' && !before.has(id)
    const added = graph.nodes.filter(isMade)
    reveals.push(added.map(({ id }) => id))
  }
  return reveals.filter(({ length }) => length > 0)
}

function withLeaving(
  graph: MapGraph,
  drawn: MapGraph,
  leaving: readonly { id: string }[],
): MapGraph {
  if (!leaving.length) return graph
  const ids = new Set(leaving.map(({ id }) => id))
  const present = new Set(graph.links.map(linkKey))
  return {
    nodes: [...graph.nodes, ...drawn.nodes.filter(({ id }) => ids.has(id))],
    links: [
      ...graph.links,
      ...drawn.links.filter(
        (link) => (ids.has(link.source) || ids.has(link.target)) && !present.has(linkKey(link)),
      ),
    ],
  }
}
