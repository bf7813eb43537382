import type { StatementSpan } from '../../shared/coding/statementSpan'
import { drawInViewFirst } from '../frame/drawInViewFirst'
import { highlightAll } from '../transcript/highlight'

/** Letters by the id of their turn. */
type SpansByTurn = ReadonlyMap<string, readonly StatementSpan[]>

/** Letters that everybody waits for. */
export function drawNow(_words: Element, draw: () => void): () => void {
  draw()
  return () => undefined
}

/**
 * Gives letters in a text the look of `::highlight(name)`, those in view first. `mark` is the attribute of the elements
 * that hold the words of a turn and nothing else, with its id. Words that are drawn later, or anew, get it then.
 */
export function paintInWords(
  text: Element,
  mark: string,
  name: string,
  spans: SpansByTurn,
  schedule = drawInViewFirst,
): () => void {
  const painted = new Map<Element, () => void>()
  const selector = `[${mark}]`

  function paint(words: Element): void {
    painted.get(words)?.()
    painted.delete(words)
    const here = spans.get(words.getAttribute(mark) ?? '')
    if (!here || !words.isConnected) return
    let end: (() => void) | undefined
    const leave = schedule(words, () => {
      end = highlightAll(name, words, here)
    })
    painted.set(words, () => {
      leave()
      end?.()
    })
  }

  const observer = new MutationObserver((changes) => {
    const changed = changes.flatMap(({ target, addedNodes }) => {
      const words = (target instanceof Element ? target : target.parentElement)?.closest(selector)
      return words ?? [...addedNodes].flatMap((node) => wordsIn(node, selector))
    })
    for (const words of new Set(changed)) paint(words)
  })
  observer.observe(text, { subtree: true, childList: true, characterData: true })
  for (const words of text.querySelectorAll(selector)) paint(words)
  return () => {
    observer.disconnect()
    for (const end of painted.values()) end()
  }
}

function wordsIn(node: Node, selector: string): Element[] {
  if (!(node instanceof Element)) return []
  return node.matches(selector) ? [node] : [...node.querySelectorAll(selector)]
}
