/*
 * Draws the printed patterns of the covers as SVG paths on a board of 120 by 80, in the colours of
 * the cloth. Each pattern lays out its places with steps, joins the shapes into few paths and
 * paints them with fill, lines or stroke. Many start before the edge or run past it, since the
 * picture clips whatever lies outside the board. A table ties names and functions to the print
 * ids, and PRINTS puts them in the shared order.
 */
import {
  PROJECT_COVER_PRINTS,
  type ProjectCoverPrint,
} from '../../../shared/projects/projectCovers'
import { type CoverCloth, CREAM } from './cloths'
import { box, disc, fill, leaf, lines, polyline, steps, stroke } from './shapes'

/** Draws itself on a board of 120 by 80. What can't overlap shares a path: a library holds many covers. */
type DrawPrint = (cloth: CoverCloth) => string

export interface CoverPrint {
  id: ProjectCoverPrint
  name: string
  draw: DrawPrint
}

/**
 * Compares with 0 because −1 % 2 is −1 in JavaScript: a test for 1 would take row −1 for even and
 * break the stagger of the first row.
 */
const isOdd = (row: number) => row % 2 !== 0

const plain: DrawPrint = ({ ink, deep }) => {
  // A line moves 80 across on its way down, so the falling ones must start at −80 to reach the
  // lower left corner, and the rising ones run on to nearly 200 for the lower right.
  const falling = steps(-80, 3, 120).map((x) => `M${x} 0l80 80`)
  const rising = steps(0, 3, 200).map((x) => `M${x} 0l-80 80`)
  return lines(falling.join(''), ink, 0.5, 0.18) + lines(rising.join(''), deep, 0.4, 0.12)
}

const ticking: DrawPrint = ({ ink }) => {
  // Each period of 16 holds a wide and a thin stripe: the first pair covers 4 to 7.4 and 10 to
  // 11.2.
  const stripes = (shift: number, width: number) =>
    steps(4, 16, 124)
      .map((x) => box(x + shift, 0, width, 80))
      .join('')
  return fill(stripes(0, 3.4), ink) + fill(stripes(6, 1.2), ink, 0.75)
}

const gingham: DrawPrint = ({ ink }) => {
  const upright = steps(0, 16, 124).map((x) => box(x, 0, 8, 80))
  const level = steps(0, 16, 84).map((y) => box(0, y, 120, 8))
  // Two separate fills, so the crossings grow darker: 0.42 over 0.42 covers about 0.66. In a
  // single path they would stay as pale as the bands.
  return fill(upright.join(''), ink, 0.42) + fill(level.join(''), ink, 0.42)
}

const waves: DrawPrint = ({ ink, ground }) =>
  steps(-1, 1, 10)
    .flatMap((row) => {
      const centres = steps(isOdd(row) ? 0 : -11, 22, 132)
      // Rings are painted from the largest to the smallest, or the big disc would hide the rest.
      // Rows go from top to bottom, 9 apart with a radius of 11, so each row covers the lower part
      // of the one above and leaves arcs. Discs in a row touch at 22 apart without overlapping,
      // and can share a path.
      return [11, 8.6, 6.2, 3.8, 1.6].map((radius, ring) =>
        fill(
          centres.map((x) => disc(x, 9 * row + 11, radius)).join(''),
          isOdd(ring) ? ground : ink,
        ),
      )
    })
    .join('')

const dots: DrawPrint = ({ ink }) => {
  const row = (index: number) =>
    steps(isOdd(index) ? 7 : 0, 14, 124).map((x) => disc(x + 3, 11 * index + 4, 2.5))
  return fill(steps(0, 1, 8).flatMap(row).join(''), ink)
}

const scales: DrawPrint = ({ ink, ground }) =>
  steps(-1, 1, 11)
    .map((row) => {
      // A half disc that hangs from its flat side. It reaches 9 down while rows are 8 apart, so
      // the ground fill of the next row covers the tips above it.
      const scale = (x: number) => `M${x - 9} ${8 * row}a9 9 0 0 0 18 0z`
      const path = steps(isOdd(row) ? 0 : -9, 18, 130)
        .map(scale)
        .join('')
      return fill(path, ground) + stroke(path, ink, 1.4)
    })
    .join('')

const trellis: DrawPrint = ({ ink }) => {
  const laths = steps(-80, 14, 130).map((x) => `M${x} 0l80 80M${x + 80} 0l-80 80`)
  const nails = steps(0, 7, 85).flatMap((y) =>
    steps(isOdd(y / 7) ? 7 : 0, 14, 127).map((x) => disc(x, y, 1.3)),
  )
  return lines(laths.join(''), ink, 1.5) + fill(nails.join(''), CREAM, 0.55)
}

const sprig: DrawPrint = ({ ink }) => {
  const places = steps(0, 1, 6).flatMap((row) =>
    steps(isOdd(row) ? 10 : 0, 20, 130).map((x) => [x, 15 * row + 6] as const),
  )
  const stems = places.map(([x, y]) => `M${x} ${y}v6`)
  // The two leaves sit on opposite sides of the stem, one at 1.4 and one at 3.4 down its length of
  // 6, turned opposite ways.
  const leaves = places.map(
    ([x, y]) =>
      leaf([x - 2.6, y + 1.4], [3.2, 1.4], -35) + leaf([x + 2.6, y + 3.4], [3.2, 1.4], 35),
  )
  return lines(stems.join(''), ink, 0.9) + fill(leaves.join(''), ink)
}

/**
 * Rings around a point just below the lower left of the board. The last radius is 144, beyond the
 * far corner at about 140, so no corner stays bare.
 */
const sunrise: DrawPrint = ({ ink }) =>
  lines(
    steps(14, 13, 150)
      .map((radius) => disc(10, 86, radius))
      .join(''),
    ink,
    5,
  )

const combed: DrawPrint = ({ ink }) => {
  const tooth = (index: number) => {
    const [base, phase] = [9.6 * index + 2, 0.9 * index]
    // The two waves swing at most 5 units from the base together. The phase grows with each line,
    // so neighbours are shifted and don't run parallel.
    const height = (x: number) =>
      base + 3.6 * Math.sin(x / 11 + phase) + 1.4 * Math.sin(x / 4.3 + 2 * phase)
    return polyline(steps(-4, 4, 125).map((x) => [x, height(x)]))
  }
  const path = steps(0, 1, 9).map(tooth).join('')
  // The same path twice: a broad line in ink, then a thin pale one along its middle.
  return stroke(path, ink, 3.2) + stroke(path, CREAM, 0.7, 0.35)
}

const graph: DrawPrint = ({ ink }) => {
  const rules = (places: number[], draw: (at: number) => string) => {
    // Every fourth rule is strong, judged by its place before any shift: the level rules at 0, 24,
    // 48 and 72 are drawn at 2, 26, 50 and 74.
    const path = (strong: boolean) =>
      places
        .filter((at) => (at % 24 === 0) === strong)
        .map(draw)
        .join('')
    return lines(path(false), ink, 0.5, 0.55) + lines(path(true), ink, 1.1, 0.9)
  }
  return (
    rules(steps(0, 6, 121), (x) => `M${x} 0v80`) + rules(steps(0, 6, 79), (y) => `M0 ${y + 2}h120`)
  )
}

const chevron: DrawPrint = ({ ink }) => {
  // Points are 12 apart and every second one lies 6 lower, so x = 0 is a peak and x = 12 a valley.
  const zigzag = (y: number) =>
    polyline(steps(-12, 12, 133).map((x) => [x, isOdd(x / 12) ? y + 6 : y]))
  return stroke(steps(-6, 12, 90).map(zigzag).join(''), ink, 3)
}

const RULES: Record<ProjectCoverPrint, [name: string, draw: DrawPrint]> = {
  plain: ['Plain cloth', plain],
  ticking: ['Ticking stripe', ticking],
  gingham: ['Gingham', gingham],
  waves: ['Waves', waves],
  dots: ['Dots', dots],
  scales: ['Scales', scales],
  trellis: ['Trellis', trellis],
  sprig: ['Sprig', sprig],
  sunrise: ['Sunrise', sunrise],
  combed: ['Combed', combed],
  graph: ['Graph paper', graph],
  chevron: ['Chevron', chevron],
}

/** In the order of the choosers; a study's default print depends on it. */
export const PRINTS: readonly CoverPrint[] = PROJECT_COVER_PRINTS.map((id) => {
  const [name, draw] = RULES[id]
  return { id, name, draw }
})
