import type { PixelGrid } from './drawGrid'

/** Side of a drawn token in cells. */
export const FINE_CELLS = 32

/** A grid while it is being made: rows of single letters, "." for nothing. */
export type Cells = string[][]

export const emptyCells = (): Cells =>
  Array.from({ length: FINE_CELLS }, () => new Array(FINE_CELLS).fill('.'))

export const makeCells = (letterAt: (x: number, y: number) => string): Cells =>
  emptyCells().map((row, y) => row.map((_, x) => letterAt(x, y)))

/** What lies outside the grid is empty. */
export const cellAt = (cells: Cells | PixelGrid, x: number, y: number): string =>
  cells[y]?.[x] ?? '.'

export const neighbours = (cells: Cells, x: number, y: number): string[] => [
  cellAt(cells, x + 1, y),
  cellAt(cells, x - 1, y),
  cellAt(cells, x, y + 1),
  cellAt(cells, x, y - 1),
]

/** A filled rectangle, both corners included; without the second corner, one cell. */
export type Block = [letter: string, x: number, y: number, toX?: number, toY?: number]

export function paint(cells: Cells, blocks: readonly Block[]): void {
  for (const [letter, fromX, fromY, toX = fromX, toY = fromY] of blocks) {
    for (let y = fromY; y <= toY; y++) cells[y]?.fill(letter, fromX, toX + 1)
  }
}

export function lay(cells: Cells, picture: Cells): void {
  picture.forEach((row, y) => {
    const target = cells[y] ?? []
    row.forEach((letter, x) => {
      if (letter !== '.') target[x] = letter
    })
  })
}

export const toGrid = (cells: Cells): PixelGrid => cells.map((row) => row.join(''))

/** How far a point lies from the middle of an ellipse: 1 on its edge. `power` 2 is a true one. */
export const reach = (
  [x, y]: readonly [number, number],
  [middleX, middleY, radiusX, radiusY]: readonly [number, number, number, number],
  powerX = 2,
  powerY = powerX,
): number =>
  Math.abs((x - middleX) / radiusX) ** powerX + Math.abs((y - middleY) / radiusY) ** powerY
