import type { MapGraph } from '../../map/MapGraph'

/** A statement, what it hangs from, and the nearest theme that it could go into. */
export function revealedStatementFocus({ nodes }: MapGraph, id: string): string[] {
  const shown = nodes.find((node) => node.id === id)
  if (!shown) return []
  const distance = ({ x, y }: { x: number; y: number }) => Math.hypot(x - shown.x, y - shown.y)
  const [nearest] = nodes
    .filter(({ kind, participantId }) => kind === 'pet' && participantId === shown.participantId)
    .sort((a, b) => distance(a) - distance(b))
  return [id, shown.parent, nearest?.id].filter((one) => one !== undefined)
}
