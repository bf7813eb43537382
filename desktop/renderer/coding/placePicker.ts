import { clamp } from '../../shared/plain/clamp'
import type { ChosenBoxes } from './chosenBoxes'

/** In window pixels. */
interface PickerPlace {
  left: number
  top: number
  width: number
  maxHeight: number
  above: boolean
}

export interface PickerSize {
  least: number
  /** The greatest height, as a wish and in the end. */
  wished: number
  highest: number
  /** The height that is enough to stay below. */
  enough: number
  /** By which it stands out of the column of the text at both sides. */
  inset: number
}

const LOWEST = 200
const PICKER: PickerSize = { least: 300, wished: 420, highest: 440, enough: 260, inset: 19 }

/**
 * Under the chosen words, as wide as their text, or above them where that has more room. Words that leave no room on
 * either side are covered.
 */
export function placePicker(
  { pane, text = pane, first, last }: ChosenBoxes,
  contentHeight: number,
  { least, wished, highest, enough, inset }: PickerSize = PICKER,
): PickerPlace {
  const width = Math.max(least, Math.min(text.width + 2 * inset, pane.width - 24))
  const below = pane.bottom - last.bottom - 10
  const above = first.top - pane.top - 10
  const wanted = Math.min(wished, contentHeight)
  const isBelow = below >= Math.min(wanted, enough) || below >= above
  const room = isBelow ? below : above
  const maxHeight = clamp(room < LOWEST ? pane.height - 16 : room, LOWEST, highest)
  const height = Math.min(wanted, maxHeight)
  const top = isBelow ? last.bottom + 8 : first.top - 8 - height
  return {
    left: Math.max(pane.left + 8, Math.min(text.left - inset, pane.right - width - 8)),
    top: Math.max(pane.top + 8, Math.min(top, pane.bottom - 8 - height)),
    width,
    maxHeight,
    above: !isBelow,
  }
}
