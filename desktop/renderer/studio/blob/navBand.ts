import { clamp } from '../../../shared/plain/clamp'
import type { BlobState } from './stepBlob'

/** A phase button as the blob sees it: its middle in the bar, and half its size. */
interface NavTab {
  x: number
  y: number
  halfW: number
  halfH: number
  /** 0 for the row of the first button. */
  row: number
}

/** The bar as the blob sees it, in pixels from its left and upper edge. */
export interface NavBand {
  width: number
  midY: number
  tabs: NavTab[]
  /** Where the blob rests. */
  homes: number[]
}

type Box = Pick<DOMRect, 'left' | 'top' | 'width' | 'height'>

/** Buttons whose tops are closer than this stand in one row; a margin wider than the other is a home. */
const ROW_APART = 4
const LEAST_MARGIN = 3

export function bandFromRects(bar: Box, buttons: readonly Box[]): NavBand | undefined {
  if (buttons.length === 0 || !(bar.width > 0) || !(bar.height > 0)) return undefined
  const rows: number[] = []
  const tabs = buttons.map(({ left, top, width, height }): NavTab => {
    const offset = Math.round(top - bar.top)
    let row = rows.findIndex((other) => Math.abs(offset - other) < ROW_APART)
    if (row < 0) row = rows.push(offset) - 1
    const [halfW, halfH] = [width / 2, height / 2]
    return { x: left - bar.left + halfW, y: top - bar.top + halfH, halfW, halfH, row }
  })
  const homes = homesBetween(
    tabs.filter(({ row }) => row === 0),
    bar.width,
  )
  return { width: bar.width, midY: tabs[0]?.y ?? 0, tabs, homes }
}

/** The gaps between the buttons, then the margins on both sides of them. */
function homesBetween(tabs: readonly NavTab[], width: number): number[] {
  const lefts = tabs.map(({ x, halfW }) => x - halfW)
  const rights = tabs.map(({ x, halfW }) => x + halfW)
  const homes = lefts.slice(1).map((left, i) => ((rights[i] ?? left) + left) / 2)
  const [first = 0, last = width] = [lefts[0], rights.at(-1)]
  if (first > LEAST_MARGIN) homes.push(first / 2)
  if (width > last + LEAST_MARGIN) homes.push((last + width) / 2)
  return homes
}

/** A blob keeps its place on a new band unless it would be lost there. */
export function adoptBand(blob: BlobState, { width, homes }: NavBand, placed: boolean): BlobState {
  const lost = !(blob.x >= -width && blob.x <= 2 * width)
  if (placed && !lost) return blob
  const x = placed ? clamp(blob.x, 0, width) : (homes[0] ?? width / 2)
  return { ...blob, x: Number.isNaN(x) ? width / 2 : x, vx: 0, wrapping: false }
}
