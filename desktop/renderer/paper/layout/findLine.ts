/** The lines of a drawn paragraph. */
interface Lines {
  count: number
  height: number
  /** Where the first begins, in the window. */
  top: number
}

export function linesOf(paragraph: Element): Lines {
  const { lineHeight, paddingTop, paddingBottom } = getComputedStyle(paragraph)
  const { top, height } = paragraph.getBoundingClientRect()
  const [above, below] = [paddingTop, paddingBottom].map(Number.parseFloat) as [number, number]
  const line = Number.parseFloat(lineHeight)
  return { count: Math.round((height - above - below) / line), height: line, top: top + above }
}

/** How many characters of a drawn paragraph stand on its first lines, where the browser broke them. */
export function charactersOn(paragraph: Element, lines: number): number {
  const { top, height } = linesOf(paragraph)
  // Letters of other scripts reach a little out of their line.
  const limit = top + (lines + 0.4) * height
  const texts = document.createTreeWalker(paragraph, NodeFilter.SHOW_TEXT, (node) =>
    node.parentElement?.ariaHidden ? NodeFilter.FILTER_REJECT : NodeFilter.FILTER_ACCEPT,
  )
  const range = document.createRange()
  let characters = 0
  while (texts.nextNode()) {
    const text = texts.currentNode as Text
    range.setStart(text, 0)
    const isAbove = (end: number) => {
      range.setEnd(text, end)
      return range.getBoundingClientRect().bottom <= limit
    }
    const fitting = lastWhere(text.length, isAbove)
    characters += fitting
    if (fitting < text.length) break
  }
  return characters
}

/** The largest number up to `most` that passes a test which only larger ones fail; 0 needs no test. */
export function lastWhere(most: number, passes: (count: number) => boolean): number {
  if (passes(most)) return most
  let [good, bad] = [0, most]
  while (bad - good > 1) {
    const middle = (good + bad) >> 1
    if (passes(middle)) good = middle
    else bad = middle
  }
  return good
}
