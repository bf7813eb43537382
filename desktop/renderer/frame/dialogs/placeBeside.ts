export interface Size {
  width: number
  height: number
}

export interface Box extends Size {
  left: number
  top: number
  right: number
  bottom: number
}

export interface BesideOptions {
  side?: 'below' | 'above' | 'right'
  /** Where the two are level. `either` is the start, or the end for a panel that doesn't fit from there. */
  align?: 'start' | 'end' | 'middle' | 'either'
  /** Pixels between the anchor and the panel. */
  gap?: number
  /**
   * What becomes of a panel whose side is too low for it. It goes to the other side if that has more room, and
   * where neither is enough it is made to `scroll` or may `cover` the anchor; or it is to `stay` on its side,
   * and covers the anchor as far as it must.
   */
  tight?: 'scroll' | 'cover' | 'stay'
  /** Pixels of height that are enough to keep a side; else the panel's own. */
  enough?: number
  /** Pixels that stay free at the window's sides, and at its top and foot. */
  margin?: readonly [sides: number, ends: number]
}

/** In window pixels. */
export interface Placement {
  left: number
  top: number
  /** Set when the panel has to scroll to fit. */
  maxHeight?: number
  above: boolean
}

type Edges = NonNullable<BesideOptions['align']>

const level = (align: Edges, start: number, end: number, length: number): number =>
  ({ start, end: end - length, middle: (start + end - length) / 2, either: start })[align]

const within = (value: number, least: number, most: number) =>
  Math.max(least, Math.min(value, most))

/** Puts a panel beside its anchor and inside the window. */
export function placeBeside(
  anchor: Box,
  panel: Size,
  window: Size,
  options: BesideOptions = {},
): Placement {
  const { side = 'below', align = 'start', gap = 4, tight = 'scroll', enough } = options
  const [sides, ends] = options.margin ?? [8, 8]
  const inWidth = (left: number) => within(left, sides, window.width - panel.width - sides)
  const inHeight = (top: number) => within(top, ends, window.height - panel.height - ends)
  if (side === 'right') {
    const top = level(align, anchor.top, anchor.bottom, panel.height)
    return { left: inWidth(anchor.right + gap), top: inHeight(top), above: false }
  }

  const turns = align === 'either' && anchor.left + panel.width > window.width - sides
  const left = level(turns ? 'end' : align, anchor.left, anchor.right, panel.width)

  const roomAbove = anchor.top - gap - ends
  const roomBelow = window.height - anchor.bottom - gap - ends
  const [own, other] = side === 'above' ? [roomAbove, roomBelow] : [roomBelow, roomAbove]
  const keepsSide = tight === 'stay' || (enough ?? panel.height) <= own || own >= other
  const above = keepsSide === (side === 'above')
  const room = Math.max(0, above ? roomAbove : roomBelow)
  const height = tight === 'scroll' ? Math.min(panel.height, room) : panel.height
  const top = above ? anchor.top - gap - height : anchor.bottom + gap
  return {
    left: inWidth(left),
    top: tight === 'scroll' ? top : inHeight(top),
    ...(height < panel.height && { maxHeight: room }),
    above,
  }
}
