/*
 * Works out a place for tools of a given size from the boxes of the chosen words, trying the sides
 * in turn and keeping the result a few pixels inside the pane.
 */
import { clamp } from '../../shared/plain/clamp'
import type { Size } from '../frame/dialogs/placeBeside'
import type { ChosenBoxes } from './chosenBoxes'

/** In window pixels. */
interface ToolsPlace {
  left: number
  top: number
  maxWidth: number
  side: 'margin' | 'below' | 'above'
}

/** In the margin beside the last chosen words where there is room for it, else under them, else above. */
export function placeTools(
  { pane, text, first, last }: ChosenBoxes,
  { width, height }: Size,
  prefersMargin: boolean,
): ToolsPlace {
  const inHeight = (top: number) => clamp(top, pane.top + 4, pane.bottom - height - 4)
  // Without a box for the text this is infinite, so the margin is not taken.
  const beside = (text?.right ?? Infinity) + 18
  if (prefersMargin && beside + width <= pane.right - 10) {
    const maxWidth = pane.right - beside - 10
    return { left: beside, top: inHeight(last.top - 6), maxWidth, side: 'margin' }
  }
  const maxWidth = pane.right - pane.left - 16
  // Tools wider than the pane count as `maxWidth`, which keeps this from falling left of the lower
  // limit, `pane.left + 8`.
  const furthest = pane.right - Math.min(width, maxWidth) - 8
  const side = last.bottom + height + 8 < pane.bottom ? 'below' : 'above'
  const top = side === 'below' ? last.bottom + 6 : first.top - height - 6
  return { left: clamp(last.left, pane.left + 8, furthest), top: inHeight(top), maxWidth, side }
}
