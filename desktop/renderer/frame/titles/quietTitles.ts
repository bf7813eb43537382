import { onRouteChange } from '../onRouteChange'
import { installFocusLabel } from './installFocusLabel'
import { settleTitles } from './settleTitles'

/** While this workspace is open, hover titles stay as they are. */
const IPA = '[aria-label="IPA workspace"]'
const AFTER_NAVIGATION_MS = 400

const titledIn = (node: Node): Element[] =>
  node instanceof Element
    ? [...(node.hasAttribute('title') ? [node] : []), ...node.querySelectorAll('[title]')]
    : []

/** Settles every title of the page, also those that come later; answers how to stop. */
export function quietTitles(root: Document = document): () => void {
  const settle = (find: () => Iterable<Element>) => {
    if (!root.querySelector(IPA)) settleTitles(find())
  }
  const sweep = () => settle(() => root.querySelectorAll('[title]'))
  sweep()

  const observer = new MutationObserver((changes) =>
    settle(function* () {
      for (const { type, target, addedNodes } of changes) {
        if (type === 'attributes') yield target as Element
        for (const node of addedNodes) yield* titledIn(node)
      }
    }),
  )
  const { documentElement } = root
  observer.observe(documentElement, { subtree: true, childList: true, attributeFilter: ['title'] })

  let timer = 0
  const navigated = () => {
    clearTimeout(timer)
    timer = window.setTimeout(sweep, AFTER_NAVIGATION_MS)
  }
  const stopListening = onRouteChange(navigated)
  const removeLabel = installFocusLabel(root)
  return () => {
    observer.disconnect()
    clearTimeout(timer)
    stopListening()
    removeLabel()
  }
}
