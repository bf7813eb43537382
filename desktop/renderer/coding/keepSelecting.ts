import { textRange } from '../transcript/textRange'

/** A place in the text of a line, by the letters before it: it stays though the line is drawn in other pieces. */
interface Place {
  line: Element
  letters: number
}

function placeOf(lines: string, node: Node | null, offset: number): Place | undefined {
  const line = (node instanceof Element ? node : node?.parentElement)?.closest(lines)
  if (!node || !line) return undefined
  const before = document.createRange()
  before.setStart(line, 0)
  before.setEnd(node, offset)
  return { line, letters: String(before).length }
}

function pointAt({ line, letters }: Place): [Node, number] {
  const before = textRange(line, { start: 0, end: letters })
  return letters > 0
    ? [before.endContainer, before.endOffset]
    : [before.startContainer, before.startOffset]
}

/**
 * Keeps what a press is selecting in lines of a text while they are drawn anew, as when other words of the same line
 * have just been coded. The answer ends that.
 */
export function keepSelecting(text: Element, lines: string): () => void {
  let anchor: Place | undefined
  let focus: Place | undefined
  const remember = () => {
    const selection = getSelection()
    anchor = selection ? placeOf(lines, selection.anchorNode, selection.anchorOffset) : undefined
    focus = selection ? placeOf(lines, selection.focusNode, selection.focusOffset) : undefined
  }
  remember()
  document.addEventListener('selectionchange', remember)
  const redrawn = new MutationObserver(() => {
    if (anchor && focus) getSelection()?.setBaseAndExtent(...pointAt(anchor), ...pointAt(focus))
  })
  redrawn.observe(text, { childList: true, characterData: true, subtree: true })
  return () => {
    document.removeEventListener('selectionchange', remember)
    redrawn.disconnect()
  }
}
