import { clamp } from '../../shared/plain/clamp'
import type { MapGraph, MapNode } from './MapGraph'
import { type MapPreferences, mapSpacingFactor } from './mapPreferences'
import { bubbleScale, type NodeSizes } from './nodeSizes'

/** A statement as a card, and how much farther from its theme it then stands. */
export const CARD_SIZE = { width: 220, height: 88 } as const
const CARD_FAN = { x: 1.5, y: 0.85 } as const

/** The graph of a screen in the sizes and with the spacing that the researcher chose. */
export function displayGraph(
  { nodes, links }: MapGraph,
  preferences: MapPreferences,
  sizes: NodeSizes,
): MapGraph {
  const factor = mapSpacingFactor(preferences.spacing)
  const byId = new Map(nodes.map((node) => [node.id, node]))
  return {
    nodes: nodes.map((node) => {
      const isCard = preferences.shape === 'cards' && node.kind === 'es'
      const seed = isCard ? fannedOut(node, byId.get(node.parent ?? '')) : node
      const { width, height } = isCard ? CARD_SIZE : node
      const scale = nodeScale(node, preferences, sizes)
      return {
        ...node,
        x: seed.x * factor,
        y: seed.y * factor,
        width: width * scale,
        height: height * scale,
      }
    }),
    links: links.map((link) => ({ ...link, length: link.length * factor })),
  }
}

const fannedOut = ({ x, y }: MapNode, parent?: MapNode) =>
  parent
    ? {
        x: parent.x + (x - parent.x) * CARD_FAN.x,
        y: parent.y + (y - parent.y) * CARD_FAN.y,
      }
    : { x, y }

function nodeScale({ id, kind }: MapNode, preferences: MapPreferences, sizes: NodeSizes): number {
  const { bubbleSize, statementSize, themeSize } = preferences
  const ofKind = kind === 'es' || kind === 'code' ? statementSize : themeSize
  return clamp((bubbleScale(bubbleSize, sizes[id]) * ofKind) / 100, 0.6, 2)
}

/** Changes with everything that makes nodes larger or smaller. */
export const sizesKey = (
  { bubbleSize, themeSize, statementSize, shape }: MapPreferences,
  sizes: NodeSizes,
): string => JSON.stringify([bubbleSize, themeSize, statementSize, shape, sizes])
