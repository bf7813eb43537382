/*
 * Finds a type size for the back of each card that has something on it, and shortens the backs
 * that are too full even for the smallest size. Backs are measured together, one size after
 * another from the largest down; those that fit are recorded and leave the list, so later rounds
 * measure fewer. What is left at the end is cut down one back at a time.
 */
import { clipWords } from '../../../shared/plain/clipWords'
import { lastWhere } from '../layout/findLine'
import { BackGroup } from './CardGroup'
import { BACK_MIN_PT, type Box, sizesFrom } from './cardSizes'
import { backHolds, type CardBack, type CutCard, hueOf } from './cutRuns'
import { fitWords, wordsToFit } from './fitWords'

/** A back as it is printed, which may be less than all that was wanted. */
export interface FittedBack {
  back: CardBack
  pt: number
}

interface Entry {
  card: CutCard
  back: CardBack
}

/**
 * Answers come in the order of the entries, and callers match them by place.
 */
const backsFit = (entries: readonly Entry[], box: Box, pt: number): boolean[] =>
  fitWords(
    wordsToFit(entries, ({ card, back }) => <BackGroup back={back} hue={hueOf(card)} />),
    box,
    pt,
  )

/** The backs of all cards that have one, by their keys: each as large as it fits. */
export function fitBacks(
  cards: readonly CutCard[],
  box: Box,
  largest: number,
): ReadonlyMap<string, FittedBack> {
  const fitted = new Map<string, FittedBack>()
  let left = cards.flatMap((card) => (backHolds(card.back) ? [{ card, back: card.back }] : []))
  for (const pt of sizesFrom(Math.max(largest, BACK_MIN_PT), BACK_MIN_PT)) {
    if (left.length === 0) break
    const fit = backsFit(left, box, pt)
    for (const [place, { card, back }] of left.entries()) {
      if (fit[place]) fitted.set(card.key, { back, pt })
    }
    // The answers belong to the list as it was measured, so it may shrink only after the loop
    // above has read them.
    left = left.filter((_, place) => !fit[place])
  }
  for (const { card, back } of left) {
    fitted.set(card.key, { back: shortened(card, back, box), pt: BACK_MIN_PT })
  }
  return fitted
}

/** As much of a back as fits in the smallest type, and how much more there is. */
function shortened(card: CutCard, back: CardBack, box: Box): CardBack {
  const fits = (shorter: CardBack) =>
    backsFit([{ card, back: shorter }], box, BACK_MIN_PT)[0] === true
  const { holds, words = [], more = 0 } = back
  // What was left out before still counts: with 2 more already and 5 items here, keeping 3 gives 2
  // + 5 - 3 = 4.
  const first = <Item,>(items: readonly Item[], count: number) => ({
    items: items.slice(0, count),
    more: more + items.length - count,
  })
  if (holds) {
    const cut = (count: number) => {
      const { items, more } = first(holds, count)
      return { ...back, holds: items, more }
    }
    return cut(lastWhere(holds.length, (count) => fits(cut(count))))
  }
  const cut = (count: number) => {
    const { items, more } = first(words, count)
    return { ...back, words: items, more }
  }
  // One quote stays even when it is too long for the box; its text is then clipped below.
  const count = Math.max(
    1,
    lastWhere(words.length, (count) => fits(cut(count))),
  )
  const [quote] = words
  if (!quote || fits(cut(count))) return cut(count)
  // The count of further quotes comes from cut(1), so a clipped quote still counts as shown.
  const start = (length: number): CardBack => ({
    ...cut(1),
    words: [{ ...quote, text: clipWords(quote.text, length) }],
  })
  return start(
    Math.max(
      1,
      lastWhere(quote.text.length, (length) => fits(start(length))),
    ),
  )
}
