import type { ReaderPane } from './ReaderPane'

/** Finds the elements that hold a turn's text and nothing else, and those of them that are listed. */
export const WORDS = '[data-turn-words]'
export const SHOWN_WORDS = `[data-source-segment]:not([hidden]) ${WORDS}`

export const turnOfWords = ({ material }: ReaderPane, words: Element) =>
  material.turns.find(({ id }) => id === words.getAttribute('data-turn-words'))

/** The drawn row of a turn. */
export const rowOf = (pane: ReaderPane, turnId: string) =>
  pane.area?.querySelector<HTMLElement>(`[data-source-segment="${CSS.escape(turnId)}"]`)

/** The element that holds a turn's text. */
export const wordsOf = (pane: ReaderPane, turnId: string) =>
  pane.area?.querySelector<HTMLElement>(`[data-turn-words="${CSS.escape(turnId)}"]`) ?? undefined
