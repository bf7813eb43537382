/** Marks an accessible name that came from a title, so that a later title may replace it. */
const OURS = 'data-quiet-name'
export const FOCUS_LABEL = 'data-focus-label'

/** The words alone: neither what ends a sentence nor how it was spaced. */
const normalise = (text: string | null | undefined): string =>
  (text ?? '')
    .replace(/\s+/g, ' ')
    .replace(/[\s.…:]+$/, '')
    .trim()

const isCutOff = (element: Element): boolean =>
  element instanceof HTMLElement &&
  (element.scrollWidth > element.clientWidth + 1 ||
    element.scrollHeight > element.clientHeight + 1) &&
  getComputedStyle(element).overflow !== 'visible'

/** Whether some of its words can't be seen. */
const truncated = (element: Element): boolean => [element, ...element.children].some(isCutOff)

const hasOwnName = (element: Element): boolean =>
  element.hasAttribute('aria-labelledby') ||
  (element.hasAttribute('aria-label') && !element.hasAttribute(OURS)) ||
  (element.matches('input, select, textarea') && isLabelled(element as HTMLInputElement))

/** Searches the whole page, so it is asked for fields only. */
const isLabelled = ({ labels }: HTMLInputElement): boolean => (labels?.length ?? 0) > 0

/** Looks only; the change that is due is answered, to be made later. */
function settlement(element: Element): (() => void) | undefined {
  const title = element.getAttribute('title')
  if (title === null) return undefined
  const said = normalise(title)
  const shown = normalise(element.textContent)
  if (shown) {
    const repeats = shown.toLowerCase().includes(said.toLowerCase())
    const needless = !said || (repeats && !truncated(element))
    return () => {
      if (needless) element.removeAttribute('title')
      element.removeAttribute(FOCUS_LABEL)
    }
  }
  const named = hasOwnName(element)
  return () => {
    element.removeAttribute('title')
    if (!said) return
    if (!named) {
      element.setAttribute('aria-label', said)
      element.setAttribute(OURS, '')
    }
    element.setAttribute(FOCUS_LABEL, said)
  }
}

/**
 * Takes away hover titles that only repeat what is written, and makes names of those that stand
 * alone. All sizes are read before the first change: a long transcript is laid out once, not per title.
 */
export function settleTitles(elements: Iterable<Element>): void {
  for (const settle of Array.from(elements, settlement)) settle?.()
}
