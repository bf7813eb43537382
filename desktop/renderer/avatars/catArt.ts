/*
 * Draws a cat's head from geometry and gives the colours for it. Each cell is first sorted into
 * empty, inner ear or coat; markings then replace coat cells only, a second pass adds outline and
 * shading, and the face is painted last. The result is a grid of letters, which `catPalette` turns
 * into colours for the kind of cat. Pupils are not part of the grid: they are drawn over it when
 * the token is drawn.
 */
import type { CatKind } from '../../shared/avatars/avatarTokens'
import { darker, lighter } from './avatarColours'
import { type Block, type Cells, cellAt, makeCells, neighbours, paint, reach } from './cells'
import type { PixelPalette } from './drawGrid'

type Point = readonly [x: number, y: number]
type Triangle = readonly [Point, Point, Point]

type CatCoat = {
  coat: string
  markings: string
  secondPatch?: string
  eyes: string
  label: string
}

export const CAT_COATS: Record<CatKind, CatCoat> = {
  tabby: { coat: '#9a7b55', markings: '#5e4630', eyes: '#8fb35a', label: 'A tabby cat' },
  ginger: { coat: '#d98c45', markings: '#b0662a', eyes: '#d9a53a', label: 'A ginger cat' },
  tuxedo: { coat: '#34302e', markings: '#34302e', eyes: '#d8c24a', label: 'A tuxedo cat' },
  calico: {
    coat: '#f1ece3',
    markings: '#d98c45',
    secondPatch: '#3a3230',
    eyes: '#8fb35a',
    label: 'A calico cat',
  },
  grey: { coat: '#8d949b', markings: '#6f757c', eyes: '#d9a53a', label: 'A grey cat' },
  pointed: {
    coat: '#efe3cf',
    markings: '#6b5244',
    eyes: '#6fa8dc',
    label: 'A cream cat with dark points',
  },
}

/** Top left cells of the two eyes, each three cells wide and two high. */
export const CAT_EYES: readonly Point[] = [
  [9, 15],
  [20, 15],
]

const OUTER_EARS: readonly Triangle[] = [
  [
    [5, 3],
    [3.5, 14],
    [13.5, 10],
  ],
  [
    [26, 3],
    [17.5, 10],
    [27.5, 14],
  ],
]

const INNER_EARS: readonly Triangle[] = [
  [
    [5.8, 5.5],
    [5.2, 12.5],
    [11.5, 10.5],
  ],
  [
    [25.2, 5.5],
    [19.5, 10.5],
    [25.8, 12.5],
  ],
]

/** Forehead and cheeks of a striped coat. */
const STRIPED = makeCells(() => 'f')
// Painted once when the module loads and then shared by tabby and ginger, which differ only in
// colour. Cells left as "f" let the coat show.
paint(STRIPED, [
  ['d', 15, 10, 16, 11],
  ['d', 12, 10, 12, 11],
  ['d', 13, 12],
  ['d', 19, 10, 19, 11],
  ['d', 18, 12],
  ['d', 9, 12],
  ['d', 22, 12],
  ['d', 5, 17, 6],
  ['d', 5, 19, 6],
  ['d', 25, 17, 26],
  ['d', 25, 19, 26],
])

const FACE: readonly Block[] = [
  ...CAT_EYES.map(([x, y]): Block => ['i', x, y, x + 2, y + 1]),
  ['l', 15, 20, 16, 21],
  ['k', 15, 22, 16],
  ['k', 14, 23],
  ['k', 17, 23],
  ['W', 3, 20, 4],
  ['W', 5, 21],
  ['W', 3, 23],
  ['W', 4, 22],
  ['W', 26, 21],
  ['W', 27, 20, 28],
  ['W', 27, 22],
  ['W', 28, 23],
]

/**
 * A power above 2 makes the head a little fuller at its corners than a true ellipse. The point
 * should be a cell's centre.
 */
const inHead = (x: number, y: number): boolean => reach([x, y], [15.5, 18, 12, 10.2], 2.2) <= 1

function inTriangle([x, y]: Point, corners: Triangle): boolean {
  const sides = corners.map(([fromX, fromY], index) => {
    // The remainder joins the last corner back to the first, which closes the triangle.
    const [toX, toY] = corners[(index + 1) % 3] ?? corners[0]
    return (toX - fromX) * (y - fromY) - (toY - fromY) * (x - fromX)
  })
  // A point is inside when it does not lie on different sides of the edges, whichever way round
  // the corners run. For the centre (6.5, 8.5) in the left outer ear the values are -24.75, -43
  // and -36.25: no mix of signs, so it is inside. A zero, on an edge, counts as inside.
  return !(sides.some((side) => side < 0) && sides.some((side) => side > 0))
}

function coatAt(x: number, y: number): string {
  const centre: Point = [x + 0.5, y + 0.5]
  const isIn = (triangle: Triangle) => inTriangle(centre, triangle)
  if (!inHead(...centre) && !OUTER_EARS.some(isIn)) return '.'
  return INNER_EARS.some(isIn) ? 'l' : 'f'
}

/** The letter of a marking that covers this cell of the coat, or "f" where the coat shows. */
const MARKINGS: Record<CatKind, (x: number, y: number) => string> = {
  tabby: (x, y) => cellAt(STRIPED, x, y),
  ginger: (x, y) => cellAt(STRIPED, x, y),
  grey: () => 'f',
  // The bib is an ellipse around (15.5, 23) with its top cut off above row 18. Cell (15, 18) gives
  // 0.01 + 0.69 and is white, while (11, 18) gives 0.81 + 0.69 and stays coat.
  tuxedo: (x, y) =>
    y >= 18 && x >= 11 && x <= 20 && reach([x, y], [15.5, 23, 5, 6]) <= 1 ? 'M' : 'f',
  calico: (x, y) => {
    if (reach([x, y], [8, 9, 6, 6]) <= 1) return 'd'
    return reach([x, y], [24, 12, 5, 5.5]) <= 1 ? 'D' : 'f'
  },
  pointed: (x, y) => {
    const isMuzzle = reach([x, y], [15.5, 21, 5.2, 4.6]) <= 1
    const isEar = y <= 9 && (x < 11 || x > 20)
    return isMuzzle || isEar ? 'd' : 'f'
  },
}

function shaded(marked: Cells, x: number, y: number): string {
  const letter = cellAt(marked, x, y)
  // Comes first, so markings and inner ears are outlined too. Cells beyond the grid count as
  // empty, so a shape touching the border gets its outline there.
  if (letter !== '.' && neighbours(marked, x, y).includes('.')) return 'k'
  if (letter !== 'f') return letter
  if (reach([x, y], [12, 12, 4, 2.2]) <= 1) return 'F'
  // Shades the lower edge: from row 24 down, a coat cell is darker when the cell two rows below it
  // lies outside the head.
  return y >= 24 && !inHead(x + 0.5, y + 2.5) ? 'z' : 'f'
}

export function makeCat(kind: CatKind): Cells {
  const marked = makeCells((x, y) => {
    const letter = coatAt(x, y)
    // Only coat cells ask for a marking, so the inner ears of a pointed cat stay pink within its
    // dark ears.
    return letter === 'f' ? MARKINGS[kind](x, y) : letter
  })
  // Reads the finished `marked` grid and writes a new one, so a cell's outline depends on the
  // shape alone and not on cells already shaded.
  const cat = makeCells((x, y) => shaded(marked, x, y))
  // Must follow the shading. Whiskers reach past the head, as at (3, 23), and would be turned into
  // outline if they were there before.
  paint(cat, FACE)
  return cat
}

export function catPalette(kind: CatKind): PixelPalette {
  const { coat, markings, secondPatch = markings, eyes } = CAT_COATS[kind]
  const isTuxedo = kind === 'tuxedo'
  // The two pale coats take their outline from a brown; the others darken their own coat.
  const outline = kind === 'calico' || kind === 'pointed' ? '#6b5244' : coat
  return {
    f: coat,
    F: lighter(coat, isTuxedo ? 0.78 : 0.86),
    M: '#f2eee8',
    z: darker(coat, 0.86),
    d: markings,
    D: secondPatch,
    k: darker(outline, 0.45),
    l: '#e39ab1',
    i: eyes,
    e: '#1d1a17',
    W: isTuxedo ? '#d9d4cc' : '#f7f2ea',
    L: '#fbf6ee',
  }
}
