/** Both margins beside the words, one that holds all, or everything under them. */
export type PageMode = 'two' | 'one' | 'narrow'

/** Pixels that the margins need beside the words, gaps included. */
export const IPA_MARGIN_ROOM = 388
const GAP_NOTES = 24
const SINGLE_MIN = 176
export const SINGLE_ROOM = GAP_NOTES + SINGLE_MIN

/** Pixels of text at the usual size that are worth a margin. */
const TEXT = { two: 448, one: 416 }
/** Pixels by which a page may be too narrow before it changes, so that it doesn't flicker at the edge. */
const STAYS = 16

/** How a page is laid out in a width of so many pixels. `scale` is the size of its letters, against the usual one. */
export function pageMode(width: number, scale: number, before: PageMode): PageMode {
  const two = TEXT.two * scale + IPA_MARGIN_ROOM - (before === 'two' ? STAYS : 0)
  if (width >= two) return 'two'
  return width >= TEXT.one * scale + SINGLE_ROOM ? 'one' : 'narrow'
}
