import { layoutMargin } from '../../../../shared/coding/layoutMargin'

/** Pixels between two items. */
const GAP = 5

/** Puts every label and note of an interview beside its words, or below those that stand there already. */
export function placeMargin(text: Element): void {
  const origin = text.getBoundingClientRect().top
  // All is measured before anything moves, so that the page is laid out once.
  const items = [
    ...text.querySelectorAll<HTMLElement>('[data-margin-label], [data-margin-note]'),
  ].flatMap((element, index) => {
    const line = lineOf(element)
    if (!line) return []
    const column = element.offsetParent?.getBoundingClientRect().top ?? origin
    return {
      element,
      column: column - origin,
      // In the order of the text where nothing else decides.
      key: String(index).padStart(6, '0'),
      y: line.top - origin - 1,
      height: element.offsetHeight,
      rank: element.dataset.marginNote === undefined ? 0 : 1,
    }
  })
  const { positions } = layoutMargin(items, GAP)
  for (const { element, column, key } of items) {
    const top = `${Math.round((positions.get(key) ?? 0) - column)}px`
    if (element.style.top !== top) element.style.top = top
    element.toggleAttribute('data-placed', true)
  }
}

/** The first line of the words that it belongs to. */
function lineOf(element: HTMLElement): DOMRect | undefined {
  const { marginLabel, marginNote = '' } = element.dataset
  const [kind, id] = marginLabel === undefined ? ['note', marginNote] : ['assignment', marginLabel]
  return element
    .closest('[data-source-segment]')
    ?.querySelector(`[data-${kind}-ids~="${CSS.escape(id)}"]`)
    ?.getClientRects()[0]
}
