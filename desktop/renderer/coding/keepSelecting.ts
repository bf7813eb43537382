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
  /** Where the pointer has come to since. */
  let moved: PointerEvent | undefined
  const done = new AbortController()
  const { signal } = done
  const remember = () => {
    const selection = getSelection()
    anchor = selection ? placeOf(lines, selection.anchorNode, selection.anchorOffset) : undefined
    focus = selection ? placeOf(lines, selection.focusNode, selection.focusOffset) : undefined
    moved = undefined
  }
  remember()
  document.addEventListener('selectionchange', remember, { signal })
  const follow = (event: PointerEvent) => {
    moved = event
  }
  addEventListener('pointermove', follow, { capture: true, signal })
  const redrawn = new MutationObserver(() => {
    const selection = getSelection()
    if (!anchor || !selection?.focusNode) return
    // The browser tells of a selection only after it has changed.
    const pointed = moved && document.caretRangeFromPoint(moved.clientX, moved.clientY)
    const end = (pointed && placeOf(lines, pointed.startContainer, pointed.startOffset)) ?? focus
    // Beside the lines, what the selection reaches to is still there.
    const reached = end ? pointAt(end) : ([selection.focusNode, selection.focusOffset] as const)
    selection.setBaseAndExtent(...pointAt(anchor), ...reached)
  })
  redrawn.observe(text, { childList: true, characterData: true, subtree: true })
  return () => {
    done.abort()
    redrawn.disconnect()
  }
}
