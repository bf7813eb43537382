/*
 * Compares what the stage has drawn with the current graph, and yields the drawn nodes that the
 * graph lacks, with the drawn links that touch them.
 */
import { useMemo } from 'react'
import { byId } from '../../../shared/plain/byId'
import { usePart } from '../../frame/SharedState'
import type { MapGraph } from '../MapGraph'
import type { MapStage } from '../stage/MapStage'

const NOTHING: MapGraph = { nodes: [], links: [] }

/** What is no longer in the graph, and is drawn until it has flown out. */
export function useLeaving(graph: MapGraph, stage: MapStage): MapGraph {
  const drawn = usePart(stage, (now) => now.drawn)
  return useMemo(() => {
    const staying = byId(graph.nodes)
    const nodes = drawn.nodes.filter(({ id }) => !staying.has(id))
    // One shared object keeps the result identical while no node leaves; a link that vanishes
    // between two staying nodes isn't reported.
    if (!nodes.length) return NOTHING
    const left = byId(nodes)
    const leaves = ({ source, target }: MapGraph['links'][number]) =>
      left.has(source) || left.has(target)
    return { nodes, links: drawn.links.filter(leaves) }
  }, [drawn, graph])
}
