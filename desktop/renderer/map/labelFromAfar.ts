import { type Chip, LINK_LABEL_CHIP } from './linkGeometry'
import { shortenMapLinkLabel } from './mapWords'

/** What stands beside nodes and on links keeps its size in the window up to here. */
export const LARGEST_BESIDE = 1.7
/** The same on the map of theme cards, which isn't seen from as far. */
const LARGEST_BESIDE_CARDS = 1 / 0.82

/** Pixels of a label on a straight link; a character takes less in nearly all words. */
const [CHARACTER, SIDES, WIDEST, HEIGHT] = [7, 24, 168, 26]
/** Between cards, a label has two lines, and is measured more closely. */
const [LETTER, WIDEST_LINE, LINE, EDGES] = [6, 130, 17, 10]
/** World pixels that stay free around it. */
const AROUND = 12

/** What the name of a link between theme cards takes. */
export function labelBetweenCards(label: string): Chip {
  const width = LETTER * shortenMapLinkLabel(label, 60).length + SIDES
  const lines = width > WIDEST_LINE ? 2 : 1
  return { width: Math.min(WIDEST_LINE, width), height: lines * LINE + EDGES }
}

/** The room that the name of a link takes on the map when it is seen from so far that it takes the most. */
export function labelFromAfar(label: string, areCards = false): Chip {
  if (areCards) {
    const { width, height } = labelBetweenCards(label)
    return {
      width: LARGEST_BESIDE_CARDS * width + AROUND,
      height: LARGEST_BESIDE_CARDS * height + AROUND,
    }
  }
  const width = Math.min(WIDEST, CHARACTER * shortenMapLinkLabel(label).length + SIDES)
  return {
    width: Math.max(LINK_LABEL_CHIP.width, LARGEST_BESIDE * width) + AROUND,
    height: LARGEST_BESIDE * HEIGHT + AROUND,
  }
}
