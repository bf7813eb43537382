import { useEffect, useMemo, useState } from 'react'
import type { MapPaperSource } from '../../../shared/paper/paper'
import { type CardShape, groupBox } from '../../paper/cards/cardSizes'
import {
  type CardFitter,
  type CutChoice,
  cardFitter,
  chooseCut,
  stepCut,
  switchShape,
} from '../../paper/cards/chooseCut'
import type { CutCard, CutRun } from '../../paper/cards/cutRuns'
import { type FittedBack, fitBacks } from '../../paper/cards/fitBacks'
import { inTurn, NotWanted } from '../../paper/layout/inTurn'
import type { Pause } from '../../paper/layout/layoutDocument'
import { clearMeasure } from '../../paper/layout/measureHost'

interface Cut {
  source: MapPaperSource
  cards: readonly CutCard[]
  choice: CutChoice
}

/** What is measured once a cut is chosen. */
interface Measured {
  cut: Cut
  fewer?: CutChoice
  more?: CutChoice
  backs: ReadonlyMap<string, FittedBack>
}

export interface CardCut {
  /** None until the words have been measured, and without cards. */
  choice?: CutChoice
  backs?: ReadonlyMap<string, FittedBack>
  /** Takes the next cut; none where there is no other that all words fit. */
  fewer?: () => void
  more?: () => void
  /** Whether all of this is of the cards as they are now. */
  isSet: boolean
}

/** The largest type behind a card, in points. */
const LARGEST_BACK = 13

/** How the cards of a map are cut. Measuring their words takes a while, so the page is drawn before each part of it. */
export function useCardCut(
  source: MapPaperSource | undefined,
  runs: readonly CutRun[],
  shape: CardShape,
): CardCut {
  const cards = useMemo(() => runs.flatMap(({ groups }) => groups.flat()), [runs])
  const fitter = useMemo(() => cardFitter(cards), [cards])
  const [lastCut, setCut] = useState<Cut>()
  const [lastMeasured, setMeasured] = useState<Measured>()
  const cut = source && cards.length > 0 && lastCut?.source === source ? lastCut : undefined
  const measured = cut && lastMeasured?.cut.source === source ? lastMeasured : undefined

  useEffect(() => {
    if (!source || cards.length === 0) return
    if (cut?.cards === cards && cut.choice.shape === shape) return
    const choose = () =>
      cut && cut.choice.shape !== shape
        ? switchShape(cut.choice, shape, fitter)
        : chooseCut(shape, fitter)
    return measure(
      async () => choose(),
      (choice) => setCut({ source, cards, choice }),
    )
  }, [source, cards, fitter, shape, cut])

  useEffect(() => {
    if (!cut || cut.cards !== cards) return
    return measure((pause) => measureAround(cut, fitter, pause), setMeasured)
  }, [cut, cards, fitter])

  const isSet =
    measured?.cut === cut &&
    (cards.length === 0 || (cut?.cards === cards && cut.choice.shape === shape))
  const take = (choice: CutChoice | undefined) =>
    cut && choice && isSet ? () => setCut({ ...cut, choice }) : undefined
  return {
    choice: cut?.choice,
    backs: measured?.backs,
    fewer: take(measured?.fewer),
    more: take(measured?.more),
    isSet,
  }
}

/** As many backs at a time as are fitted before anybody would notice. */
const AT_A_TIME = 40

async function measureAround(cut: Cut, fitter: CardFitter, pause: Pause): Promise<Measured> {
  const { cards, choice } = cut
  const box = groupBox(choice.shape, choice.grid)
  const backs = new Map<string, FittedBack>()
  for (let at = 0; at < cards.length; at += AT_A_TIME) {
    const fitted = fitBacks(cards.slice(at, at + AT_A_TIME), box, Math.min(choice.pt, LARGEST_BACK))
    for (const [key, back] of fitted) backs.set(key, back)
    await pause()
  }
  const fewer = stepCut(choice, -1, fitter)
  await pause()
  return { cut, backs, fewer, more: stepCut(choice, 1, fitter) }
}

/** Measures once the screen has been drawn, and lets it be used meanwhile; the answer calls that off. */
function measure<Result>(
  work: (pause: Pause) => Promise<Result>,
  take: (result: Result) => void,
): () => void {
  let isWanted = true
  inTurn({ isWanted: () => isWanted, isInView: () => true }, (pause) =>
    work(pause).finally(clearMeasure),
  ).then(
    (result) => isWanted && take(result),
    (failure) => {
      if (!(failure instanceof NotWanted)) throw failure
    },
  )
  return () => {
    isWanted = false
  }
}
