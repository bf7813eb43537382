/** Letters: no row has more. */
const LONGEST_ROW = 200

/**
 * Whether a field's caret is in its last row or, going up, in its first. Only the browser knows where rows end, and it
 * shows it by moving the caret there. From the other rows it stays put, as the arrows would lose their column.
 */
export function isInEdgeRow(field: HTMLTextAreaElement, by: 1 | -1): boolean {
  const { selectionStart: caret, selectionEnd, value } = field
  const edge = by > 0 ? value.length : 0
  if (caret !== selectionEnd || Math.abs(edge - caret) > LONGEST_ROW) return false
  getSelection()?.modify('move', by > 0 ? 'forward' : 'backward', 'lineboundary')
  const isThere = field.selectionStart === edge
  field.setSelectionRange(caret, caret)
  return isThere
}
