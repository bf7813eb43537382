/*
 * Lays out the elements of the map: paths for links, then nodes, then link names. Nodes and links
 * on their way out are appended to those of the graph, so they stay on the page while they leave.
 * After each drawing the stage is given the container to find the elements in, which lets it move
 * them without React. With the same drawing, leaving and trace, nothing is drawn again.
 */
import { memo, useLayoutEffect, useRef } from 'react'
import { edgeKey, linkKey } from '../linkKey'
import type { MapGraph, MapLink, MapNode } from '../MapGraph'
import type { MapHost } from '../MapHost'
import type { MapDrawing } from './MapDrawing'
import { MapLinkLabel } from './MapLinkLabel'
import { MapNodeView } from './MapNodeView'
import styles from './MapWorld.module.css'

interface MapWorldProps {
  drawing: MapDrawing
  /** Drawn as it last was. */
  leaving: MapGraph
  /** What belongs to the selected node; nothing while none is. */
  trace: ReadonlySet<string> | undefined
}

/** Every node and link. It is drawn again when the screen has something new to show, and never to move anything. */
export const MapWorld = memo(function MapWorld({ drawing, leaving, trace }: MapWorldProps) {
  const { host, stage, graph, byId } = drawing
  const world = useRef<HTMLDivElement>(null)
  const links = [...graph.links, ...leaving.links]
  // Without a list of dependencies this runs after each drawing, before the paint, since any of
  // them may have added or replaced elements.
  useLayoutEffect(() => {
    if (world.current) stage.findElements(world.current, links, leaving.nodes)
  })
  // Staying and leaving nodes share one keyed list, so a node keeps its element when it passes
  // from one to the other; an index past the graph's own nodes marks it as leaving. No id may be
  // in both, as keys would clash. A link belongs to the trace when both its ends do.
  return (
    <div ref={world} className={styles.world}>
      <svg aria-hidden="true" className={styles.links}>
        {links.map((link) => (
          <path
            key={linkKey(link)}
            data-map-edge={edgeKey(link)}
            data-map-link-kind={host.claims ? link.kind : undefined}
            className={styles.link}
            data-trace={(trace?.has(link.source) && trace.has(link.target)) || undefined}
            style={colourOf(byId.get(link.target), host)}
          />
        ))}
      </svg>
      {[...graph.nodes, ...leaving.nodes].map((node, index) => (
        <MapNodeView
          key={node.id}
          node={node}
          drawing={drawing}
          isLeaving={index >= graph.nodes.length}
        />
      ))}
      {host.linkLabels && graph.links.map((link) => labelOf(link, drawing))}
    </div>
  )
})

/**
 * Names are drawn for links of the graph alone, not for those that leave, and not where an end is
 * missing, as the label reads out both.
 */
function labelOf(link: MapLink, drawing: MapDrawing) {
  const [source, target] = [drawing.byId.get(link.source), drawing.byId.get(link.target)]
  if (!link.label || !source || !target) return null
  // Copies the link with its label checked above, since MapLinkLabel does not accept one that may
  // be undefined.
  const named = { ...link, label: link.label }
  return (
    <MapLinkLabel
      key={linkKey(link)}
      link={named}
      source={source}
      target={target}
      drawing={drawing}
    />
  )
}

/** Leads into somebody's node in their colour. */
const colourOf = (target: MapNode | undefined, { colourMode = 'participant' }: MapHost) =>
  colourMode === 'participant' && target?.participantIndex !== undefined
    ? { stroke: `var(--map-participant-${target.participantIndex}-border)` }
    : undefined
