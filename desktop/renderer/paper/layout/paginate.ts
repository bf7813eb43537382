import type { PaperBlock, PaperTable, ParagraphStyle } from '../document/documentModel'
import type { Parts } from './blockMeasurer'

/** A block with its height in pixels. */
export interface MeasuredBlock {
  block: PaperBlock
  height: number
}

interface PageRoom {
  /** What the blocks of a page can take, in pixels. */
  height: number
  /** A line of the document's text. */
  line: number
  headerHeight: (table: PaperTable) => number
  split: (block: PaperBlock, room: number, isTooHigh: boolean) => Parts | undefined
}

/**
 * Fills one page after the other. What belongs to the block after it is on the same page as that one's first lines,
 * and a table begins again with its header.
 */
export function* paginate(
  blocks: readonly MeasuredBlock[],
  room: PageRoom,
): Generator<PaperBlock[], void> {
  let page: PaperBlock[] = []
  let used = 0
  /** A repeated header alone is no reason for another page. */
  let holdsFlow = false
  let at = 0
  let rest: MeasuredBlock | undefined

  const put = (block: PaperBlock, height: number) => {
    page.push(block)
    used += height
  }
  function* turnPage() {
    yield page
    page = []
    used = 0
    holdsFlow = false
  }

  for (let next = blocks[at]; next; next = rest ?? blocks[at]) {
    const { block, height } = next
    if (block.type === 'row' && !page.some((other) => isOf(other, block.table))) {
      put({ type: 'header', table: block.table }, room.headerHeight(block.table))
    }
    const space = room.height - used
    const follows = keepsWithNext(block) && holdsFlow ? leastRoom(blocks, at + 1, room.line) : 0
    if (height + follows <= space) {
      put(block, height)
      holdsFlow = true
      rest = undefined
      at++
      continue
    }
    const parts = room.split(block, Math.min(space, height - 1), !holdsFlow)
    if (parts) {
      put(parts.head, 0)
      rest = { block: parts.tail, height: parts.tailHeight }
    } else if (!holdsFlow) {
      put(block, height)
      rest = undefined
      at++
    }
    yield* turnPage()
  }
  if (page.length > 0) yield page
}

const isOf = (block: PaperBlock, table: PaperTable) =>
  block.type !== 'para' && block.table === table

const HEADINGS: ReadonlySet<ParagraphStyle> = new Set(['h1', 'h2', 'h3', 'kicker', 'title'])

const isHeading = (block: PaperBlock) => block.type === 'para' && HEADINGS.has(block.para.style)

const keepsWithNext = (block: PaperBlock): boolean =>
  block.type === 'header' ||
  isHeading(block) ||
  (block.type === 'para' && block.para.keepWithNext === true)

/** Blocks that are looked at together: a content unit's kicker, heading and notes with its quotation. */
const LONGEST_CHAIN = 8

/** What a block needs to begin on a page, with those that it has to be together with. */
function leastRoom(
  blocks: readonly MeasuredBlock[],
  at: number,
  line: number,
  chain = LONGEST_CHAIN,
): number {
  const next = blocks[at]
  if (!next || chain === 0) return 0
  const { block, height } = next
  if (block.type === 'row') return Math.min(height, 2 * line + 10)
  if (height > 5 * line && !isHeading(block)) return 2 * line + 8
  return height + (keepsWithNext(block) ? leastRoom(blocks, at + 1, line, chain - 1) : 0)
}
