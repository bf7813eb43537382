import type { ReactNode } from 'react'
import type { PaperBlock, PaperCell, PaperDocument, PaperTable } from '../document/documentModel'
import { FlowView } from '../sheets/FlowView'
import { bodySize } from '../sheets/pageSizes'
import { Sheet } from '../sheets/Sheet'
import { TitlePage } from '../sheets/TitlePage'
import styles from './blockMeasurer.module.css'
import { charactersOn, linesOf } from './findLine'
import { measureNode } from './measureHost'
import { splitCell, splitParagraph } from './splitParagraph'

export interface Parts {
  head: PaperBlock
  tail: PaperBlock
  tailHeight: number
}

/** Stands above what is measured: only the first block of a page has no space above. */
const ABOVE: PaperBlock = { type: 'para', para: { style: 'body', runs: [] } }
const BLOCKS = `.${styles.flow} > :is(p, h1, h2, h3), tr`

/** Measures the blocks of a document by drawing them as its pages do. Heights are in pixels. */
export function blockMeasurer(document: PaperDocument) {
  const { width } = bodySize(document)

  const body = (content: ReactNode) => (
    <Sheet document={document}>
      <div className={styles.flow} style={{ width }}>
        {content}
      </div>
    </Sheet>
  )
  const draw = <Result,>(blocks: PaperBlock[], read: (drawn: Element[]) => Result): Result =>
    measureNode(body(<FlowView blocks={[ABOVE, ...blocks]} />), (host) =>
      read([...host.querySelectorAll(BLOCKS)].slice(1)),
    )

  const titleHeight = (): number =>
    measureNode(
      body(<TitlePage description={document.description} scale={1} />),
      (host) => host.querySelector(`.${styles.flow}`)?.clientHeight ?? 0,
    )

  const heights = (blocks: PaperBlock[]): number[] =>
    draw(blocks, (drawn) => drawn.map((element) => element.getBoundingClientRect().height))

  const headers = new Map<PaperTable, number>()
  function headerHeight(table: PaperTable): number {
    const height = headers.get(table) ?? heights([{ type: 'header', table }])[0] ?? 0
    headers.set(table, height)
    return height
  }

  /**
   * Cuts a block where a line ends, so that its head takes no more than the room. Two lines stay on each side,
   * but where it is higher than a page.
   */
  function split(block: PaperBlock, room: number, isTooHigh: boolean): Parts | undefined {
    const fewest = isTooHigh ? 1 : 2
    const parts = draw([block], ([drawn]) => drawn && cut(block, drawn, room, fewest))
    return parts && { ...parts, tailHeight: heights([parts.tail])[0] ?? 0 }
  }

  return { heights, headerHeight, titleHeight, split }
}

type Cut = Omit<Parts, 'tailHeight'> | undefined

function cut(block: PaperBlock, drawn: Element, room: number, fewest: number): Cut {
  const bottom = drawn.getBoundingClientRect().top + room
  if (block.type === 'row') return cutRow(block, drawn, bottom, fewest)
  if (block.type === 'header') return undefined
  const lines = linesAbove(drawn, bottom, fewest)
  const characters = lines && charactersOn(drawn, lines)
  if (!characters) return undefined
  const { head, tail } = splitParagraph(block.para, characters)
  return { head: { type: 'para', para: head }, tail: { type: 'para', para: tail } }
}

/** How many lines of a paragraph stay above, so that neither part has too few; 0 when it can't be cut there. */
function linesAbove(paragraph: Element, bottom: number, fewest: number): number {
  const { count, height, top } = linesOf(paragraph)
  const lines = Math.min(Math.floor((bottom - top) / height), count - fewest)
  return lines < fewest ? 0 : lines
}

type Row = Extract<PaperBlock, { type: 'row' }>

const isEmpty = ({ paras }: PaperCell) => paras.length === 0

/**
 * Each cell goes on below by itself: one that is done stays empty there, but small print is repeated, as it says who
 * speaks and where. All of them begin together, and the first one isn't cut.
 */
function cutRow(row: Row, drawn: Element, bottom: number, fewest: number): Cut {
  const parts = row.cells.map((cell, at) =>
    cutCell(cell, drawn.children[at] as Element, bottom, fewest),
  )
  const isLeftOut = parts.some(({ head, tail }) => isEmpty(head) && !isEmpty(tail))
  const isSourceParted = fewest > 1 && parts[0] !== undefined && !isEmpty(parts[0].tail)
  if (isLeftOut || isSourceParted || parts.every(({ tail }) => isEmpty(tail))) return undefined
  const heads = parts.map(({ head }) => head)
  const tails = row.cells.map((cell, at) => {
    const tail = parts[at]?.tail ?? cell
    return isEmpty(tail) && cell.kind === 'label' ? cell : tail
  })
  return { head: { ...row, cells: heads }, tail: { ...row, cells: tails } }
}

function cutCell(cell: PaperCell, drawn: Element, bottom: number, fewest: number) {
  const limit = bottom - Number.parseFloat(getComputedStyle(drawn).paddingBottom)
  for (const [paragraph, element] of [...drawn.children].entries()) {
    const { top, height, count } = linesOf(element)
    if (top + count * height <= limit + 1) continue
    const lines = linesAbove(element, limit, fewest)
    return splitCell(cell, { paragraph, character: lines && charactersOn(element, lines) })
  }
  return { head: cell, tail: { ...cell, paras: [] } }
}
