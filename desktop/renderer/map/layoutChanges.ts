import type { LastLayout, LayoutRequest, ShownMap } from './LayoutRecords'
import { linkKey } from './linkKey'
import type { MapGraph, MapLink, MapTransfer } from './MapGraph'

export interface LayoutChanges {
  /** Something was shown before. */
  goesOn: boolean
  isRestructured: boolean
  /** Whatever is said by now of two who were there already. */
  relations: readonly MapLink[]
  isResized: boolean
  isRespaced: boolean
  isTidied: boolean
  isNewView: boolean
  /** Another arrangement of the same view. */
  isNavigated: boolean
  /** It is in focus, but its nodes may not have come yet. */
  awaited?: MapTransfer
  /** It is shown now. */
  transfer?: MapTransfer
}

export function layoutChanges(request: LayoutRequest, { bodies, last }: ShownMap): LayoutChanges {
  const awaited = awaitedTransfer(request, last)
  return {
    goesOn: bodies.some(({ retiring }) => !retiring),
    isRestructured: !last || !hasSameStructure(last.graph, request.graph),
    relations: last ? newRelations(last.graph, request.graph) : [],
    isResized: last?.sizes !== request.sizes,
    isRespaced: last?.spacing !== request.spacing,
    isTidied: last !== undefined && last.tidied !== request.tidied,
    isNewView: last?.viewKey !== request.viewKey,
    isNavigated: last?.storageKey !== request.storageKey,
    awaited,
    transfer: awaited && hasArrived(awaited, request.graph) ? awaited : undefined,
  }
}

const awaitedTransfer = ({ transfer, focusKey }: LayoutRequest, last?: LastLayout) =>
  transfer && transfer.id !== last?.transferId && transfer.targetId === focusKey
    ? transfer
    : undefined

function hasArrived({ nodeIds, targetId }: MapTransfer, { nodes }: MapGraph): boolean {
  const inTarget = new Set(nodes.filter(({ parent }) => parent === targetId).map(({ id }) => id))
  return nodeIds.every((id) => inTarget.has(id))
}

function newRelations(then: MapGraph, now: MapGraph): MapLink[] {
  const ids = new Set(then.nodes.map(({ id }) => id))
  const labels = new Map(then.links.map((link) => [linkKey(link), link.label]))
  return now.links.filter(
    (link) =>
      link.label &&
      labels.get(linkKey(link)) !== link.label &&
      ids.has(link.source) &&
      ids.has(link.target),
  )
}

/** Words, colours and counts can change without moving anything. */
function hasSameStructure(one: MapGraph, other: MapGraph): boolean {
  return (
    one.nodes.length === other.nodes.length &&
    one.links.length === other.links.length &&
    one.nodes.every((node, at) => {
      const then = other.nodes[at]
      return (
        node.id === then?.id &&
        node.parent === then.parent &&
        node.width === then.width &&
        node.height === then.height
      )
    }) &&
    one.links.every((link, at) => linkKey(link) === linkKey(other.links[at] ?? link))
  )
}
