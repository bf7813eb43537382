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

/** The first line of the words that it belongs to. A note whose words are gone stands at the head of its turn. */
function lineOf(element: HTMLElement): DOMRect | undefined {
  const { marginLabel, marginNote = '' } = element.dataset
  const turn = element.closest('[data-source-segment]')
  const on = (kind: string, id: string) =>
    turn?.querySelector(`[data-${kind}-ids~="${CSS.escape(id)}"]`)
  if (marginLabel !== undefined) return on('assignment', marginLabel)?.getClientRects()[0]
  const words = on('note', marginNote) ?? turn?.querySelector('[data-turn-words]')
  if (!words) return undefined
  const range = document.createRange()
  range.selectNodeContents(words)
  return range.getClientRects()[0]
}
