import { onRouteChange } from '../onRouteChange'
import { installFocusLabel } from './installFocusLabel'
import { settleTitles } from './settleTitles'

/** While such a workspace is open, hover titles stay as they are. */
const KEEPS_TITLES = '[data-keeps-titles]'
const AFTER_NAVIGATION_MS = 400

const isTitled = (node: Node): node is Element =>
  node instanceof Element && node.hasAttribute('title')

const titledIn = (node: Node): Element[] =>
  node instanceof Element
    ? [...(isTitled(node) ? [node] : []), ...node.querySelectorAll('[title]')]
    : []

/** Settles every title of the page, also those that come later; answers how to stop. */
export function quietTitles(root: Document = document): () => void {
  // The whole page is searched for that workspace: not for every change.
  const settle = (titled: readonly Element[]) => {
    if (titled.length > 0 && !root.querySelector(KEEPS_TITLES)) settleTitles(titled)
  }
  const sweep = () => settle([...root.querySelectorAll('[title]')])
  sweep()

  const observer = new MutationObserver((changes) =>
    settle(
      changes.flatMap(({ type, target, addedNodes }) =>
        type === 'attributes' ? [target].filter(isTitled) : [...addedNodes].flatMap(titledIn),
      ),
    ),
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
