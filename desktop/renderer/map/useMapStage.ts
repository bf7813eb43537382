/*
 * Turns a host's graph, the preferences and the node sizes into the drawing that the map's
 * components share. The graph to display is derived first, then bundled with its settings, and
 * that bundle is both shown on one lasting MapStage and spread into the drawing. useTrace then
 * reads such a drawing to find what to highlight.
 */
import { useLayoutEffect, useMemo, useState } from 'react'
import { byId } from '../../shared/plain/byId'
import { useReducedMotion } from '../frame/motion/useReducedMotion'
import { usePart } from '../frame/SharedState'
import { useKeptEqual } from '../frame/useKeptEqual'
import { connectedTrace } from './connectedTrace'
import { displayGraph, sizesKey } from './displayGraph'
import type { MapDrawing } from './drawing/MapDrawing'
import type { MapHost } from './MapHost'
import { kindLabel } from './mapWords'
import { MapStage } from './stage/MapStage'
import type { MapFeel } from './toolbar/useMapFeel'

/** The map that a screen's graph is shown on, and all that is drawn of it. */
export function useMapStage(host: MapHost, viewKey: string, feel: MapFeel): MapDrawing {
  const { preferences, sizes } = feel
  const given = useKeptEqual(host.graph)
  const graph = useMemo(() => displayGraph(given, preferences, sizes), [given, preferences, sizes])
  const isStill = useReducedMotion()
  // Memoised because its identity drives the effect below: a new object on each render would have
  // the stage show the map again each time.
  const showing = useMemo(
    () => ({
      ...{ host, graph, viewKey, preferences, isStill },
      byId: byId(graph.nodes),
      sizes: sizesKey(preferences, sizes),
    }),
    [host, graph, viewKey, preferences, sizes, isStill],
  )
  // Made once with the first bundle; later ones reach the same stage through show, which runs
  // before the browser paints.
  const [stage] = useState(() => new MapStage(showing))
  useLayoutEffect(() => stage.show(showing), [stage, showing])
  // Here byId holds the displayed nodes, while given holds those the host supplied. Labels from
  // the host override the general ones. Nodes without a parent put '' into parents.
  return useMemo(
    () => ({
      ...showing,
      stage,
      given: byId(given.nodes),
      words: { ...kindLabel, ...showing.host.kindLabels },
      parents: new Set(given.nodes.map(({ parent }) => parent ?? '')),
    }),
    [showing, stage, given],
  )
}

/** What belongs to the selected node, to follow its links by eye; nothing while none is selected. */
export function useTrace(drawing: MapDrawing): ReadonlySet<string> | undefined {
  const { host, graph, stage, byId } = drawing
  const { selected } = host
  const isThere = byId.has(selected)
  // The pointed-at node matters only when something is selected that isn't on the map. Otherwise
  // this stays '' wherever the pointer goes, so the trace isn't worked out again.
  const pointedAt = usePart(stage, (now) => (selected && !isThere ? now.pointedAt : ''))
  return useMemo(
    () => (selected ? connectedTrace(graph, isThere ? selected : pointedAt) : undefined),
    [graph, selected, isThere, pointedAt],
  )
}
