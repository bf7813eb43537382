export type Side = 'left' | 'right'

/** Where a resting pointer brings back what was put away, in pixels from the window's edge. */
const EDGE_STRIP_PX = 6
/** How far beside a panel still counts as near it. */
const CONCEAL_MARGIN_PX = 14

export const atWindowEdge = (side: Side, x: number, width: number): boolean =>
  side === 'left' ? x <= EDGE_STRIP_PX : x >= width - EDGE_STRIP_PX - 1

export const within = (
  box: { left: number; right: number; top: number; bottom: number },
  x: number,
  y: number,
  margin = CONCEAL_MARGIN_PX,
): boolean =>
  x >= box.left - margin &&
  x <= box.right + margin &&
  y >= box.top - margin &&
  y <= box.bottom + margin
