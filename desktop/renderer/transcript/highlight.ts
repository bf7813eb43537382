import type { StatementSpan } from '../../shared/coding/statementSpan'
import './highlight.css'
import { textRange } from './textRange'

/** Gives letters the look of `::highlight(name)`, without drawing them anew; the answer takes it away. */
export function highlight(name: string, element: Element, span: StatementSpan): () => void {
  return addAll(name, [textRange(element, span)])
}

/** The same for many places, in order and apart from each other. The browser doesn't look after them as the text changes. */
export const highlightAll = (
  name: string,
  element: Element,
  spans: readonly StatementSpan[],
): (() => void) => addAll(name, rangesIn(element, spans))

function addAll(name: string, ranges: readonly AbstractRange[]): () => void {
  const lit = CSS.highlights.get(name) ?? new Highlight()
  for (const range of ranges) lit.add(range)
  CSS.highlights.set(name, lit)
  return () => {
    for (const range of ranges) lit.delete(range)
  }
}

function rangesIn(element: Element, spans: readonly StatementSpan[]): StaticRange[] {
  const pieces = document.createTreeWalker(element, NodeFilter.SHOW_TEXT)
  let piece = pieces.nextNode() as Text | null
  let before = 0
  /** Spans come in order, so that the text is gone through once. */
  function find(place: number, isEnd: boolean): [Text, number] | undefined {
    while (piece && (isEnd ? place > before + piece.length : place >= before + piece.length)) {
      before += piece.length
      piece = pieces.nextNode() as Text | null
    }
    return piece ? [piece, place - before] : undefined
  }
  return spans.flatMap(({ start, end }) => {
    const [from, to] = [find(start, false), find(end, true)]
    if (!from || !to) return []
    const [startContainer, startOffset] = from
    const [endContainer, endOffset] = to
    return new StaticRange({ startContainer, startOffset, endContainer, endOffset })
  })
}
