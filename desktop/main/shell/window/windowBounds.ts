import type { BrowserSession } from '../browser/BrowserSession'
import type { WindowOptions } from '../DesktopShell'

export async function bringToFront(
  browser: BrowserSession,
  page: BrowserSession,
  targetId: string,
): Promise<void> {
  const { windowId, bounds } = await browser.ask('Browser.getWindowForTarget', { targetId })
  if (bounds.windowState === 'minimized') {
    await browser.ask('Browser.setWindowBounds', { windowId, bounds: { windowState: 'normal' } })
  }
  await page.ask('Page.bringToFront')
}

/** Milliseconds without a change of size, after which the person has let go of the window's edge. */
const SETTLED = 250

/** The browser knows no smallest size, so a window that was made smaller grows back once it is let go. */
export function holdSmallestSize(
  browser: BrowserSession,
  page: BrowserSession,
  targetId: string,
  { minWidth, minHeight }: Pick<WindowOptions, 'minWidth' | 'minHeight'>,
): void {
  const growBack = async () => {
    const { windowId, bounds } = await browser.ask('Browser.getWindowForTarget', { targetId })
    const { width = minWidth, height = minHeight, windowState } = bounds
    if (windowState !== 'normal' || (width >= minWidth && height >= minHeight)) return
    const larger = { width: Math.max(width, minWidth), height: Math.max(height, minHeight) }
    await browser.ask('Browser.setWindowBounds', { windowId, bounds: larger })
  }
  let settling: NodeJS.Timeout | undefined
  page.on('Page.frameResized', () => {
    clearTimeout(settling)
    settling = setTimeout(() => growBack().catch(() => {}), SETTLED)
  })
}
