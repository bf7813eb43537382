/*
 * Lays out one page of cards, or of their backs, on an upright sheet. The choice gives grid and
 * type size; each cell goes through draw, which picks the front, the back or both, and Face puts
 * the words into the box that groupBox gives. Cells and cutting marks must share the same grid,
 * top and order of cells, or the lines would miss the cards.
 */
import type { CSSProperties, ReactNode } from 'react'
import { inOrder } from '../sheets/inOrder'
import { BackGroup, CardGroup } from './CardGroup'
import { BackMarks, CutMarks } from './CutMarks'
import styles from './CutSheet.module.css'
import { tint } from './cardColours'
import { type CardShape, cellSize, EDGE, GRID, groupBox, type WordsBox } from './cardSizes'
import type { CutChoice } from './chooseCut'
import { type CutPage, mirrorCells } from './cutPages'
import { type CutCard, hueOf } from './cutRuns'
import type { FittedBack } from './fitBacks'
import { aboutMap, MapSheet, type SheetPlace } from './MapSheet'

interface CutSheetProps extends SheetPlace {
  page: CutPage
  choice: CutChoice
  study: string
  title: string
  side?: 'front' | 'back'
  /** By card; none while nothing is printed behind them. */
  backs?: ReadonlyMap<string, FittedBack>
  /** On screen: a card shows its back under the pointer. */
  turns?: boolean
}

const PAGE_WORDS = { loose: 'Not yet in a theme', themes: 'In themes' }

/** Cards to cut out, or what is printed behind them. */
export function CutSheet(props: CutSheetProps) {
  const { page, choice, study, title, side = 'front', backs, turns = false, number, total } = props
  const { shape, grid, pt, own } = choice
  const { width, height } = cellSize(shape, grid)
  // Rows of cards fill the height, but bubbles have square cells and leave some over, which is
  // halved to centre them: with three columns, four rows take 261.3 of 277 mm, so top is 7 + 7.8 =
  // 14.8.
  const top = EDGE + (shape === 'bubbles' ? (GRID.height - height * grid.rows) / 2 : 0)
  const box = groupBox(shape, grid)
  const isBack = side === 'back'
  // Backs swap columns so that each lies behind its own card once the sheet is turned over. The
  // marks below take their used cells from this mirrored list, not from page.cells.
  const cells = isBack ? mirrorCells(page.cells, grid.cols) : page.cells
  const name = PAGE_WORDS[page.kind] + (isBack ? ', backs' : '')
  const marks = { shape, grid, top, used: cells.map((card) => card !== undefined) }

  function draw(card: CutCard | undefined) {
    if (!card) return null
    const back = backs?.get(card.key)
    // Made even when nothing was fitted for the card: a theme's own card still needs its tint on
    // the back.
    const backFace = <CardBackFace card={card} shape={shape} box={box} fitted={back} />
    if (isBack) return backFace
    // Only cards too full for the shared size have an entry in own. Having one also lets their
    // words break anywhere.
    const ownSize = own?.get(card.key)
    const front = (
      <CardFace card={card} shape={shape} box={box} pt={ownSize ?? pt} isTight={Boolean(ownSize)} />
    )
    // Both faces are drawn only on screen and only where there is a back to show.
    return turns && back ? (
      <div className={styles.turning}>
        {front}
        {backFace}
      </div>
    ) : (
      front
    )
  }
  // Cells run row by row: with 3 by 4 cards, place 5 is column 2 of row 1, so left is 7 + 2 * 65.3
  // = 137.7 mm and top is 7 + 69.25 = 76.25 mm. An empty cell keeps its place but draws nothing.
  return (
    <MapSheet number={number} total={total} name={name} foot={aboutMap(study, title, name)}>
      {inOrder(cells, (card, place) => (
        <div
          className={styles.cell}
          style={{
            left: `${EDGE + (place % grid.cols) * width}mm`,
            top: `${top + Math.floor(place / grid.cols) * height}mm`,
            width: `${width}mm`,
            height: `${height}mm`,
          }}
        >
          {draw(card)}
        </div>
      ))}
      {isBack ? <BackMarks {...marks} /> : <CutMarks {...marks} />}
    </MapSheet>
  )
}

interface FaceProps {
  card: CutCard
  shape: CardShape
  box: WordsBox
}

const CardFace = ({
  card,
  shape,
  box,
  pt,
  isTight,
}: FaceProps & { pt: number; isTight: boolean }) => (
  <Face card={card} shape={shape} box={box} pt={pt}>
    <CardGroup card={card} isTight={isTight} />
  </Face>
)

const CardBackFace = ({ card, shape, box, fitted }: FaceProps & { fitted?: FittedBack }) => (
  <Face card={card} shape={shape} box={box} pt={fitted?.pt}>
    {fitted && <BackGroup back={fitted.back} hue={hueOf(card)} />}
  </Face>
)

/**
 * The tint lies before the words, so that they come out on top of it in source order. Without pt
 * no type size is set, which happens for a back that has no words.
 */
function Face({
  card,
  shape,
  box,
  pt,
  children,
}: FaceProps & { pt?: number; children: ReactNode }) {
  const { width, height, left, top } = box
  // Measured from the corner of the cell, not of the sheet: a 3 by 4 card has its words 6.5 mm in
  // and 52.3 mm wide.
  const place = { left: `${left}mm`, top: `${top}mm`, width: `${width}mm`, height: `${height}mm` }
  return (
    <div className={styles.face}>
      {card.lead && <LeadTint hue={card.lead.hue} shape={shape} />}
      <div className={styles.words} style={{ ...place, fontSize: pt && `${pt}pt` }}>
        {children}
      </div>
    </div>
  )
}

/** A theme's own card is in its colour, on both sides. */
const LeadTint = ({ hue, shape }: { hue: string; shape: CardShape }) => (
  <div
    className={shape === 'bubbles' ? styles.disc : styles.tint}
    style={{ '--fill': tint(hue, 0.09), '--rim': tint(hue, 0.45) } as CSSProperties}
  />
)
