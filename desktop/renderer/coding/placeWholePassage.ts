import type { Box, Size } from '../frame/dialogs/placeBeside'

/** Pixels to the row, at the side or below it, and to the window's edge. */
const BESIDE = 12
const BELOW = 8
const EDGE = 8

/** Beside a row, on the left before the right; where neither has room, below it. In window pixels. */
export function placeWholePassage(
  row: Box,
  card: Size,
  window: Size,
): { left: number; top: number } {
  const lowest = window.height - card.height - EDGE
  const top = Math.max(EDGE, Math.min(row.top, lowest))
  const onLeft = row.left - card.width - BESIDE
  if (onLeft >= EDGE) return { left: onLeft, top }
  const onRight = row.right + BESIDE
  const furthest = window.width - card.width - EDGE
  if (onRight <= furthest) return { left: onRight, top }
  return {
    left: Math.max(EDGE, Math.min(row.left, furthest)),
    top: Math.min(row.bottom + BELOW, lowest),
  }
}
