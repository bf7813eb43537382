import type { Box } from '../frame/dialogs/placeBeside'

/** Where chosen words stand in the window, for what is placed beside them. */
export interface ChosenBoxes {
  /** What scrolls the text. */
  pane: Box
  /** The text of their turn. */
  text: Box | undefined
  /** Of the rows that the words are in, the first and the last. */
  first: Box
  last: Box
}

/** None while no words are chosen, or none of them is in view. */
export function chosenBoxes(root: Element | null): ChosenBoxes | undefined {
  const area = root?.querySelector('[data-reading-area]')
  const pieces = [...(area?.querySelectorAll('[data-selection]') ?? [])]
  if (!area) return undefined
  const pane = area.getBoundingClientRect()
  const rows = pieces
    .flatMap((piece) => [...piece.getClientRects()])
    .filter(({ width, top, bottom }) => width > 0 && bottom > pane.top && top < pane.bottom)
  const [first, last] = [rows[0], rows.at(-1)]
  if (!first || !last) return undefined
  return { pane, text: pieces[0]?.parentElement?.getBoundingClientRect(), first, last }
}

/** The text that holds them, which moves along with whatever comes or goes above it. */
export const chosenText = (root: Element): Element =>
  root.querySelector('[data-reading-area] [data-selection]')?.parentElement ?? root
