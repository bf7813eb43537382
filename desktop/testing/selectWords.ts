/*
 * Selects words in a page by dragging the mouse over them. The words are first found as a range
 * across the element's text nodes, and the rectangles of that range give the points where the
 * button goes down and up.
 */
import type { Locator, Page } from 'playwright-core'

/** Where words of an element begin and end in the window. */
async function placeOf(element: Locator, words: string) {
  await element.scrollIntoViewIfNeeded()
  return element.evaluate((line, words) => {
    // The words have to occur in the element, and the first occurrence is taken.
    const from = (line.textContent ?? '').indexOf(words)
    const range = document.createRange()
    const pieces = document.createTreeWalker(line, NodeFilter.SHOW_TEXT)
    let before = 0
    for (let piece = pieces.nextNode() as Text | null; piece; piece = pieces.nextNode() as Text) {
      // Words may span several nodes. For "low tide" in the pieces "At low" and " tide", `from` is
      // 3 and `to` is 11: the range starts at 3 in the first piece and ends at 11 - 6 = 5 in the
      // second.
      const after = before + piece.length
      if (before <= from && from < after) range.setStart(piece, from - before)
      const to = from + words.length
      if (before < to && to <= after) range.setEnd(piece, to - before)
      before = after
    }
    // Rectangles without width would give points beside the words. The points below lie one pixel
    // inside for the same reason.
    const lines = [...range.getClientRects()].filter(({ width }) => width > 0)
    const [first, last] = [lines[0] as DOMRect, lines.at(-1) as DOMRect]
    return {
      start: { x: first.left + 1, y: first.top + first.height / 2 },
      end: { x: last.right - 1, y: last.top + last.height / 2 },
    }
  }, words)
}

/** Selects words of an element by mouse. What is to happen before they are let go comes in between. */
export async function selectWords(
  page: Page,
  element: Locator,
  words: string,
  meanwhile: () => Promise<void> = async () => undefined,
): Promise<void> {
  const { start, end } = await placeOf(element, words)
  await page.mouse.move(start.x, start.y)
  await page.mouse.down()
  await page.mouse.move((start.x + end.x) / 2, end.y, { steps: 3 })
  await meanwhile()
  await page.mouse.move(end.x, end.y, { steps: 3 })
  await page.mouse.up()
}
