/*
 * Types into a labelled field and then scrolls a pane, and answers the median time of each. The
 * keys go through Playwright, while the clocks run inside the page, so the trip between the two
 * processes is not counted.
 */
import type { Page } from 'playwright-core'
import { median } from './report'

/** Milliseconds, in the middle of many: from a key to its paint, and from frame to frame while scrolling. */
export async function measureUse(page: Page, label: string, scroller = 'main') {
  const field = page.getByLabel(label, { exact: true })
  await field.focus()
  // A handle keeps the array alive in the page, where the later key presses fill it; its values
  // are fetched at the end.
  const keys = await page.evaluateHandle(() => {
    const painted: number[] = []
    document.addEventListener(
      'keydown',
      ({ timeStamp }) =>
        requestAnimationFrame(() => setTimeout(() => painted.push(performance.now() - timeStamp))),
      true,
    )
    return painted
  })
  await field.pressSequentially('and then we went home again, slowly, and sat down', { delay: 40 })
  const frames = await field.evaluate(async (element, scroller) => {
    const pane = document.querySelector(scroller) ?? element
    const times: number[] = []
    pane.scrollTop = 4000
    for (let step = 0; step < 100; step++) {
      const before = await new Promise(requestAnimationFrame)
      pane.scrollTop += 100
      times.push((await new Promise(requestAnimationFrame)) - before)
    }
    return times
  }, scroller)
  return { key: median(await keys.jsonValue()), frame: median(frames) }
}
