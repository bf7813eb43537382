import type { BrowserSession } from '../browser/BrowserSession'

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
