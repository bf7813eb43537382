import { type Chip, LINK_LABEL_CHIP } from './linkGeometry'
import { shortenMapLinkLabel } from './mapWords'

/** What stands beside nodes and on links keeps its size in the window up to here. */
export const LARGEST_BESIDE = 1.7

/** Pixels of a label on a straight link; a character takes less in nearly all words. */
const [CHARACTER, SIDES, WIDEST, HEIGHT] = [7, 24, 168, 26]
/** World pixels that stay free around it. */
const AROUND = 12

/** The room that the name of a straight link takes on the map when it is seen from so far that it takes the most. */
export function labelFromAfar(label: string): Chip {
  const width = Math.min(WIDEST, CHARACTER * shortenMapLinkLabel(label).length + SIDES)
  return {
    width: Math.max(LINK_LABEL_CHIP.width, LARGEST_BESIDE * width) + AROUND,
    height: LARGEST_BESIDE * HEIGHT + AROUND,
  }
}
