/*
 * Computes the bare person on which hair, covers and extras are laid. A first pass gives each cell
 * a plain shape letter, a second outlines and shades it by looking at its neighbours in that
 * untouched shape. Details are painted last, so shading cannot change them.
 */
import { type Cells, cellAt, makeCells, neighbours, paint, reach } from './cells'

const LAST_ROW = 31
/** Stands for an ear until it is shaded. */
const EAR = 'r'

function inHead(x: number, y: number): boolean {
  // 0 down to y 13.6 and 1 at y 24, where the taper has narrowed the half width from 10.7 to about
  // 8.6.
  const below = Math.max(0, (y - 13.6) / 10.4)
  const taper = 1 - 0.2 * below ** 2
  return reach([x, y], [15.5, 13.6, 10.7 * taper, 10.4], 2.5, 2.3) <= 1
}

const inEar = (x: number, y: number): boolean =>
  reach([x, y], [4.3, 15.2, 1.7, 2.5]) <= 1 || reach([x, y], [26.7, 15.2, 1.7, 2.5]) <= 1

function inBody(x: number, y: number): boolean {
  // The shoulders widen by row: columns 7 to 24 in row 25, 4 to 27 in row 26, then 2 to 29.
  const halfWidth = { 25: 8.5, 26: 11.5 }[y] ?? 13.5
  return y >= 25 && Math.abs(x - 15.5) <= halfWidth
}

function shapeAt(x: number, y: number): string {
  // The first match wins: the head covers the body, and the body covers neck and ears.
  if (inHead(x + 0.5, y + 0.5)) return 'f'
  if (inBody(x, y)) return 't'
  if (x >= 12 && x <= 19 && y >= 20 && y <= 27) return 'f'
  return inEar(x + 0.5, y + 0.5) ? EAR : '.'
}

function outlined(shape: Cells, x: number, y: number): string {
  const letter = cellAt(shape, x, y)
  const around = neighbours(shape, x, y)
  // The last row gets no edge, so the body seems to run on below the picture.
  if (letter !== '.' && y !== LAST_ROW && around.includes('.')) return 'k'
  return letter === 't' && y > 25 && around.includes('f') ? 'U' : letter
}

function shadedSkin(x: number, y: number): string {
  const inside = inHead(x + 0.5, y + 0.5)
  if (y <= 22 && reach([x, y], [11, 7.5, 3.2, 2.2]) <= 1) return 'F'
  // A head cell with the outside two columns to its right is in shade, as the light comes from the
  // left.
  if (y <= 21 && inside && !inHead(x + 2.5, y + 0.5)) return 'z'
  if (y >= 19 && y <= 22 && inside && !inHead(x + 0.5, y + 2.5)) return 'z'
  if (y >= 21 && y <= 22 && x >= 12 && x <= 19 && !inside) return 'z'
  return 'f'
}

function shaded(shape: Cells, letter: string, x: number, y: number): string {
  const isEmpty = (dx: number, dy: number) => cellAt(shape, x + dx, y + dy) === '.'
  if (letter === 'f') return shadedSkin(x, y)
  if (letter === EAR) {
    // Only ear cells with ear on both sides are dark, which leaves a lighter rim.
    return cellAt(shape, x - 1, y) === EAR && cellAt(shape, x + 1, y) === EAR ? 'z' : 'f'
  }
  if (letter !== 't') return letter
  if (x > 16 && (isEmpty(1, 0) || isEmpty(2, 0))) return 'U'
  if (x < 12 && y <= 27 && (isEmpty(0, -1) || isEmpty(0, -2))) return 'T'
  return 't'
}

function makeBase(): Cells {
  const shape = makeCells(shapeAt)
  // Skin for the neckline has to be in the shape before outlining, which darkens the clothes next
  // to it.
  paint(shape, [
    ['f', 12, 25, 19],
    ['f', 13, 26, 18],
    ['f', 14, 27, 17],
  ])
  const base = makeCells((x, y) => shaded(shape, outlined(shape, x, y), x, y))
  paint(base, [
    ['z', 16, 17, 16, 18],
    ['m', 14, 20, 17],
  ])
  return base
}

/** A bare head and shoulders, lit from the upper left. */
export const BASE32: Cells = makeBase()
