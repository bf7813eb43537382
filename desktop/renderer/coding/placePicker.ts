import { clamp } from '../../shared/plain/clamp'
import type { ChosenBoxes } from './chosenBoxes'

/** In window pixels. */
export interface PickerPlace {
  left: number
  top: number
  width: number
  maxHeight: number
  above: boolean
}

const LOWEST = 200
const HIGHEST = 440
/** Pixels by which it stands out of the column of the text at both sides. */
const INSET = 19

/** Under the chosen words, as wide as their text, or above them where that has more room. */
export function placePicker(
  { pane, text = pane, first, last }: ChosenBoxes,
  contentHeight: number,
): PickerPlace {
  const width = Math.max(300, Math.min(text.width + 2 * INSET, pane.width - 24))
  const below = pane.bottom - last.bottom - 10
  const above = first.top - pane.top - 10
  const wanted = Math.min(420, contentHeight)
  const isBelow = below >= Math.min(wanted, 260) || below >= above
  const maxHeight = clamp(isBelow ? below : above, LOWEST, HIGHEST)
  return {
    left: Math.max(pane.left + 8, Math.min(text.left - INSET, pane.right - width - 8)),
    top: isBelow
      ? last.bottom + 8
      : Math.max(pane.top + 8, first.top - 8 - Math.min(wanted, maxHeight)),
    width,
    maxHeight,
    above: !isBelow,
  }
}
