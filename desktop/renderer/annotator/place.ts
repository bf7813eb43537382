import type { Box, Size } from '../frame/dialogs/placeBeside'

/** In window pixels. */
export interface Point {
  left: number
  top: number
}

/** Free pixels at the window's right and lower edges, and at the others. */
const FAR = 16
const NEAR = 8

const within = (value: number, least: number, most: number) =>
  Math.max(least, Math.min(value, most))

/** A menu or panel just below the point it was opened at, and never over the window's edge. */
export const placeAtPoint = ({ x, y }: { x: number; y: number }, surface: Size, window: Size) => ({
  left: within(x, NEAR, window.width - FAR - surface.width),
  top: within(y + NEAR, NEAR, window.height - FAR - surface.height),
})

/** Pixels between the card and the window's sides, and between the card and the words. */
const SIDE = 12
const GAP = 6

/** The card below the last line of the chosen words, else above the first. */
export function placeCard(
  lines: readonly Pick<Box, 'left' | 'top' | 'bottom'>[],
  point: { x: number; y: number },
  card: Size,
  window: Size,
): Point {
  const [first, last] = [lines[0], lines.at(-1)]
  const leftAt = (left: number) => within(left, SIDE, window.width - card.width - SIDE)
  if (!first || !last) {
    const top = Math.min(point.y + 10, window.height - card.height - SIDE)
    return { left: leftAt(point.x), top }
  }
  const below = last.bottom + GAP
  const fits = below + card.height < window.height - NEAR
  return {
    left: leftAt(last.left),
    top: fits ? below : Math.max(NEAR, first.top - card.height - GAP),
  }
}
