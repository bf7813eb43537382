/**
 * Tells whether a bar can be seen as far as style and size go, and separately whether its box
 * overlaps the window.
 */
interface BarFacts {
  /** What the platform says, or null when it can't say. */
  checked: boolean | null
  hasOffsetParent: boolean
  width: number
  height: number
}

/**
 * Only null falls back on the offset parent: a false from the platform stands.
 */
function bandIsVisible({ checked, hasOffsetParent, width, height }: BarFacts): boolean {
  return (checked ?? hasOffsetParent) && width > 0 && height > 0
}

export function isBarVisible(bar: HTMLElement): boolean {
  const { width, height } = bar.getBoundingClientRect()
  const checked = bar.checkVisibility?.({ visibilityProperty: true, opacityProperty: true }) ?? null
  return bandIsVisible({ checked, hasOffsetParent: bar.offsetParent !== null, width, height })
}

export function isOnScreen(bar: HTMLElement): boolean {
  const { left, top, right, bottom, width, height } = bar.getBoundingClientRect()
  const isSomewhere = bar.isConnected && width > 0 && height > 0
  // A bar that merely touches the window's edge, say with right at 0, is off screen.
  return isSomewhere && right > 0 && bottom > 0 && left < innerWidth && top < innerHeight
}
