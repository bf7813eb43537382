/** Everything here is in millimetres on an upright A4 sheet, and type in points. */

export type CardShape = 'cards' | 'bubbles'

export interface Grid {
  cols: number
  rows: number
}

export interface Box {
  width: number
  height: number
}

/** Free at the top and at each side; the foot has room for a line of its own. */
export const EDGE = 7

/** What the cells share. */
export const GRID: Box = { width: 196, height: 277 }

/** From the largest cards to the smallest. */
const CARDS: readonly Grid[] = [
  { cols: 1, rows: 3 },
  { cols: 2, rows: 3 },
  { cols: 2, rows: 4 },
  { cols: 3, rows: 4 },
  { cols: 3, rows: 5 },
  { cols: 4, rows: 5 },
  { cols: 4, rows: 6 },
]

/** As many rows of squares as there is room for. */
const BUBBLES: readonly Grid[] = [2, 3, 4, 5].map((cols) => ({
  cols,
  rows: Math.floor(GRID.height / (GRID.width / cols)),
}))

export const ladderFor = (shape: CardShape): readonly Grid[] =>
  shape === 'cards' ? CARDS : BUBBLES

export function cellSize(shape: CardShape, { cols, rows }: Grid): Box {
  const width = GRID.width / cols
  return { width, height: shape === 'cards' ? GRID.height / rows : width }
}

export interface WordsBox extends Box {
  left: number
  top: number
}

/** Where the words of a card stand in its cell. */
export function groupBox(shape: CardShape, grid: Grid): WordsBox {
  const { width, height } = cellSize(shape, grid)
  return shape === 'cards'
    ? { width: width * 0.8, height: height * 0.8, left: width * 0.1, top: height * 0.09 }
    : { width: width * 0.64, height: width * 0.6, left: width * 0.18, top: width * 0.19 }
}

export const MIN_PT = 10
export const BACK_MIN_PT = 7

/** The largest size of words worth trying in a cell. */
export function maxPtFor(shape: CardShape, grid: Grid): number {
  const { width, height } = cellSize(shape, grid)
  return Math.min(20, Math.max(12, Math.round(Math.min(width, 1.4 * height) / 4)))
}

/** In half points, the largest first. */
export function sizesFrom(max: number, min: number): number[] {
  const top = Math.round(max * 2)
  return Array.from({ length: Math.max(0, top - min * 2 + 1) }, (_, step) => (top - step) / 2)
}
