import type { LastLayout, LayoutRequest, ShownMap } from './LayoutRecords'
import { linkKey } from './linkKey'
import type { MapGraph, MapLink, MapTransfer } from './MapGraph'
import { roomGiven } from './roomGiven'

export interface LayoutChanges {
  /** Something was shown before. */
  goesOn: boolean
  isRestructured: boolean
  /** Whatever is said between two that has no room yet. */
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
    relations: newRelations(request, last),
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

/** Also those that were named while another arrangement, or no map, was shown. */
function newRelations({ graph, storageKey, loadRoomGiven }: LayoutRequest, last?: LastLayout) {
  const isSame = last?.storageKey === storageKey
  const given = isSame ? roomGiven(last.graph.links) : loadRoomGiven?.()
  return given
    ? graph.links.filter((link) => roomGiven([link]).some((one) => !given.includes(one)))
    : []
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
