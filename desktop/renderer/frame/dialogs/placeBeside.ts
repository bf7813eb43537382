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
  /** The edge of the anchor that the panel lines up with. */
  align?: 'start' | 'end'
  /** Pixels between the anchor and the panel. */
  gap?: number
  side?: 'below' | 'above'
}

/** In window pixels. */
export interface Placement {
  left: number
  top: number
  /** Set when the panel has to scroll to fit. */
  maxHeight?: number
  above: boolean
}

/** Pixels that stay free along the window's edges. */
const MARGIN = 8

/** Puts a panel on one side of its anchor; on the other when only that, or that better, has room for it. */
export function placeBeside(
  anchor: Box,
  panel: Size,
  window: Size,
  { align = 'start', gap = 4, side = 'below' }: BesideOptions = {},
): Placement {
  const roomAbove = anchor.top - gap - MARGIN
  const roomBelow = window.height - anchor.bottom - gap - MARGIN
  const above =
    side === 'above'
      ? panel.height <= roomAbove || roomAbove >= roomBelow
      : panel.height > roomBelow && roomAbove > roomBelow
  const room = Math.max(0, above ? roomAbove : roomBelow)
  const height = Math.min(panel.height, room)

  const wished = align === 'start' ? anchor.left : anchor.right - panel.width
  const rightmost = window.width - panel.width - MARGIN
  return {
    left: Math.max(MARGIN, Math.min(wished, rightmost)),
    top: above ? anchor.top - gap - height : anchor.bottom + gap,
    ...(height < panel.height && { maxHeight: room }),
    above,
  }
}
