import type { Orientation } from '../document/documentModel'

export const PX_PER_MM = 96 / 25.4

/** An A4 page as the window draws it, in pixels. */
export const PAGE_PX: Record<Orientation, { width: number; height: number }> = {
  portrait: { width: 793.7, height: 1122.5 },
  landscape: { width: 1122.5, height: 793.7 },
}

const PLAIN_MARGIN = 25.4

/** Millimetres. */
const MARGINS = {
  portrait: { top: 22, side: 23, bottom: 20 },
  landscape: { top: 18, side: 18, bottom: 18 },
  plain: { top: PLAIN_MARGIN, side: PLAIN_MARGIN, bottom: PLAIN_MARGIN },
}
const PAGE_MM = {
  portrait: { width: 210, height: 297 },
  landscape: { width: 297, height: 210 },
}

interface Sheet {
  orientation: Orientation
  plain: boolean
}

const marginsOf = ({ orientation, plain }: Sheet) => MARGINS[plain ? 'plain' : orientation]

/** The room between the margins, in pixels; two of the height are kept free. */
export function bodySize(sheet: Sheet): { width: number; height: number } {
  const { top, side, bottom } = marginsOf(sheet)
  const page = PAGE_MM[sheet.orientation]
  return {
    width: (page.width - 2 * side) * PX_PER_MM,
    height: Math.floor((page.height - top - bottom) * PX_PER_MM) - 2,
  }
}
