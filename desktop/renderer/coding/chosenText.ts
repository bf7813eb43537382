import type { StatementSpan } from '../../shared/coding/statementSpan'

/** Where the words that are selected in the page stand in an element's text; none unless both of their ends do. */
export function chosenText(element: Element): StatementSpan | undefined {
  const selection = getSelection()
  if (!selection?.rangeCount || selection.isCollapsed) return undefined
  const range = selection.getRangeAt(0)
  if (!element.contains(range.startContainer)) return undefined
  // Three clicks choose a paragraph up to the start of the next one.
  const beyond = document.createRange()
  beyond.setStart(element, element.childNodes.length)
  if (!element.contains(range.endContainer)) beyond.setEnd(range.endContainer, range.endOffset)
  if (String(beyond)) return undefined
  const before = document.createRange()
  before.setStart(element, 0)
  before.setEnd(range.startContainer, range.startOffset)
  const start = String(before).length
  return { start, end: start + String(range).length }
}

/** Selects words of an element's text in the page, or lets go of what is selected. */
export function chooseText(element: Element, span: StatementSpan | undefined): void {
  const selection = getSelection()
  selection?.removeAllRanges()
  if (!span) return
  const range = document.createRange()
  const pieces = document.createTreeWalker(element, NodeFilter.SHOW_TEXT)
  let before = 0
  for (let piece = pieces.nextNode() as Text | null; piece; piece = pieces.nextNode() as Text) {
    const after = before + piece.length
    if (before <= span.start && span.start < after) range.setStart(piece, span.start - before)
    if (before < span.end && span.end <= after) range.setEnd(piece, span.end - before)
    before = after
  }
  selection?.addRange(range)
}
