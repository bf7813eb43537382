import type { StatementSpan } from '../../shared/coding/statementSpan'
import { textRange, textSpan } from '../transcript/textRange'

/** Where the words that are selected in the page stand in an element's text; none unless all of them are its own. */
export function chosenText(element: Element): StatementSpan | undefined {
  const selection = getSelection()
  if (!selection?.rangeCount) return undefined
  const range = selection.getRangeAt(0)
  const span = textSpan(element, range)
  const own = element.textContent?.slice(span?.start, span?.end)
  return String(range).trim() === own?.trim() ? span : undefined
}

/** Selects words of an element's text in the page, or lets go of what is selected. */
export function chooseText(
  element: Element,
  span: StatementSpan | undefined,
  isBackwards = false,
): void {
  const selection = getSelection()
  selection?.removeAllRanges()
  if (!span) return
  const { startContainer, startOffset, endContainer, endOffset } = textRange(element, span)
  if (isBackwards) {
    selection?.setBaseAndExtent(endContainer, endOffset, startContainer, startOffset)
  } else {
    selection?.setBaseAndExtent(startContainer, startOffset, endContainer, endOffset)
  }
}
