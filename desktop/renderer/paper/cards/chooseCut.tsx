import { lastWhere } from '../layout/findLine'
import { CardGroup } from './CardGroup'
import {
  type Box,
  type CardShape,
  type Grid,
  groupBox,
  ladderFor,
  MIN_PT,
  maxPtFor,
  sizesFrom,
} from './cardSizes'
import type { CutCard } from './cutRuns'
import { fitWords, wordsToFit } from './fitWords'

/** How the cards of a map are cut: all of them from one grid, with words of one size. */
export interface CutChoice {
  shape: CardShape
  /** On the ladder of its shape; 0 has the largest cards. */
  step: number
  grid: Grid
  pt: number
  perPage: number
  /** Sizes of their own, by key, for cards too full even for the largest. */
  own?: ReadonlyMap<string, number>
}

export interface CardFitter {
  /** Whether the words of every card fit a box at a size. */
  fits: (box: Box, pt: number) => boolean
  /** A smaller size for each card that is too full. */
  ownSizes: (box: Box) => ReadonlyMap<string, number>
}

const SMALLEST_PT = 4

export function cardFitter(cards: readonly CutCard[]): CardFitter {
  const words = wordsToFit(cards, (card) => <CardGroup card={card} />)
  return {
    fits: (box, pt) => fitWords(words, box, pt).every(Boolean),
    ownSizes(box) {
      const fitting = fitWords(words, box, MIN_PT)
      const full = cards.filter((_, place) => !fitting[place])
      const anywhere = wordsToFit(full, (card) => <CardGroup card={card} isTight />)
      const sizes = new Map(full.map(({ key }) => [key, SMALLEST_PT]))
      for (const pt of sizesFrom(MIN_PT, SMALLEST_PT).reverse()) {
        const fit = fitWords(anywhere, box, pt)
        for (const [place, { key }] of full.entries()) if (fit[place]) sizes.set(key, pt)
      }
      return sizes
    },
  }
}

/** The largest size at which every card of a grid can be read whole; none when no size will do. */
function sizeFor(shape: CardShape, grid: Grid, { fits }: CardFitter): number | undefined {
  const box = groupBox(shape, grid)
  if (!fits(box, MIN_PT)) return undefined
  const sizes = sizesFrom(maxPtFor(shape, grid), MIN_PT).reverse()
  return sizes[lastWhere(sizes.length - 1, (at) => fits(box, sizes[at] ?? MIN_PT))]
}

function cutAt(shape: CardShape, step: number, pt: number): CutChoice {
  const grid = ladderFor(shape)[step] as Grid
  return { shape, step, grid, pt, perPage: grid.cols * grid.rows }
}

/** The cut at a step of the ladder; none beyond its ends, and where some words don't fit. */
function fittingCut(shape: CardShape, step: number, fitter: CardFitter): CutChoice | undefined {
  const grid = ladderFor(shape)[step]
  const pt = grid && sizeFor(shape, grid, fitter)
  return pt ? cutAt(shape, step, pt) : undefined
}

/** At this size cards are read at arm's length. */
const COMFORTABLE_PT = 14
/** So many on a page are still easy to hold. */
const HANDY = 12

/** As many cards on a page as are easy to hold and to read, else the largest on which all words fit. */
export function chooseCut(shape: CardShape, fitter: CardFitter): CutChoice {
  const ladder = ladderFor(shape)
  const handy = ladder.findIndex(({ cols, rows }) => cols * rows >= HANDY)
  for (let step = handy; step >= 0; step--) {
    const cut = fittingCut(shape, step, fitter)
    if (cut && cut.pt >= COMFORTABLE_PT) return cut
  }
  for (const step of ladder.keys()) {
    const cut = fittingCut(shape, step, fitter)
    if (cut) return cut
  }
  const largest = cutAt(shape, 0, MIN_PT)
  return { ...largest, own: fitter.ownSizes(groupBox(shape, largest.grid)) }
}

/** The same cards in another shape, with as nearly as many on a page as their words allow. */
export function switchShape(cut: CutChoice, shape: CardShape, fitter: CardFitter): CutChoice {
  if (cut.shape === shape) return cut
  const distances = ladderFor(shape).map(({ cols, rows }) => Math.abs(cols * rows - cut.perPage))
  for (let step = distances.indexOf(Math.min(...distances)); step >= 0; step--) {
    const other = fittingCut(shape, step, fitter)
    if (other) return other
  }
  return chooseCut(shape, fitter)
}

/** The next cut: -1 for fewer and larger cards, 1 for more and smaller ones. */
export const stepCut = (
  { shape, step }: CutChoice,
  direction: -1 | 1,
  fitter: CardFitter,
): CutChoice | undefined => fittingCut(shape, step + direction, fitter)
