/*
 * Turns each cell of a coarse layer into four, reading only the layer and never the cells already
 * written, so the order of the loops does not matter.
 */
import { AVATAR_CELLS } from './avatarLayers'
import { type Cells, cellAt, emptyCells } from './cells'
import type { PixelGrid } from './drawGrid'

/** Doubles a coarse layer and rounds its corners, without a colour that was not there before. */
export function scale2x(layer: PixelGrid): Cells {
  const fine = emptyCells()
  for (let y = 0; y < AVATAR_CELLS; y++) {
    const [upper, lower] = [fine[2 * y] ?? [], fine[2 * y + 1] ?? []]
    for (let x = 0; x < AVATAR_CELLS; x++) {
      const cell = cellAt(layer, x, y)
      const above = cellAt(layer, x, y - 1)
      const right = cellAt(layer, x + 1, y)
      const below = cellAt(layer, x, y + 1)
      const left = cellAt(layer, x - 1, y)
      // A corner takes its two neighbours' letter when they agree and the other sides differ. An
      // empty cell with 'h' above and to the left, and '.' elsewhere, gets 'h' in its upper left
      // quarter only.
      upper[2 * x] = left === above && left !== below && above !== right ? above : cell
      upper[2 * x + 1] = above === right && above !== left && right !== below ? right : cell
      lower[2 * x] = below === left && below !== right && left !== above ? left : cell
      lower[2 * x + 1] = right === below && right !== above && below !== left ? below : cell
    }
  }
  return fine
}
