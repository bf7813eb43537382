import type { StatementSpan } from '../../shared/coding/statementSpan'

/** The letters of an element's text that a span counts, however many pieces it is drawn in. */
export function textRange(element: Element, { start, end }: StatementSpan): Range {
  const range = document.createRange()
  range.selectNodeContents(element)
  const pieces = document.createTreeWalker(element, NodeFilter.SHOW_TEXT)
  let before = 0
  for (let piece = pieces.nextNode() as Text | null; piece; piece = pieces.nextNode() as Text) {
    const after = before + piece.length
    if (before <= start && start < after) range.setStart(piece, start - before)
    if (before < end && end <= after) range.setEnd(piece, end - before)
    before = after
  }
  return range
}

/** Where a range of the page stands in an element's text; none when it has no letter of it. */
export function textSpan(element: Element, range: Range): StatementSpan | undefined {
  if (!range.intersectsNode(element)) return undefined
  const words = document.createRange()
  words.selectNodeContents(element)
  if (words.comparePoint(range.startContainer, range.startOffset) === 0) {
    words.setStart(range.startContainer, range.startOffset)
  }
  if (words.comparePoint(range.endContainer, range.endOffset) === 0) {
    words.setEnd(range.endContainer, range.endOffset)
  }
  const text = String(words)
  if (!text.trim()) return undefined
  const before = document.createRange()
  before.setStart(element, 0)
  before.setEnd(words.startContainer, words.startOffset)
  const start = String(before).length
  return { start, end: start + text.length }
}
