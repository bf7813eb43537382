import { COLOURS } from './colours.mjs'

/** Cells of two pixels stay clean when the game is shown at half its size. */
export const inCells = (drawings) =>
  Object.fromEntries(
    Object.entries(drawings).map(([name, drawing]) => [
      name,
      { rows: rows(drawing), palette: COLOURS, cell: 2 },
    ]),
  )

/** The rows of a drawing: one letter a cell, "." where what is beneath shows. */
export const rows = (drawing) =>
  drawing
    .split('\n')
    .map((row) => row.trim())
    .filter(Boolean)

/** Layers from back to front, each a drawing with the place of its top left cell. */
export function layered(width, height, ...layers) {
  const cells = Array.from({ length: height }, () => Array(width).fill('.'))
  for (const [drawing, left, top] of layers) {
    rows(drawing).forEach((row, y) => {
      ;[...row].forEach((letter, x) => {
        const line = cells[top + y]
        if (letter !== '.' && line && left + x >= 0 && left + x < width) line[left + x] = letter
      })
    })
  }
  return cells.map((line) => line.join('')).join('\n')
}

export const mirrored = (drawing) =>
  rows(drawing)
    .map((row) => [...row].reverse().join(''))
    .join('\n')

/** Every row further to the left than the one below it, by a share of a cell. */
export function leaning(drawing, share) {
  const lines = rows(drawing)
  return lines
    .map((line, y) => {
      const away = Math.round((lines.length - 1 - y) * share)
      return line.slice(away) + '.'.repeat(away)
    })
    .join('\n')
}
