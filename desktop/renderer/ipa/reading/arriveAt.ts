import type { StatementSpan } from '../../../shared/coding/statementSpan'
import { prefersReducedMotion } from '../../frame/motion/prefersReducedMotion'
import { withKey } from './keyTokens'

interface ArrivalTarget {
  /** Keys of statements. */
  ids?: readonly string[] | undefined
  /** Where to go when none of them is drawn. */
  span?: StatementSpan | undefined
}

/** Of the height in view, what a passage may take to be shown in its middle. */
const MIDDLE = 0.6
/** Milliseconds after which lines have the heights that they were given as they came near, and that the words are lit. */
const [SETTLED, PULSE] = [360, 1100]

/** Brings words of a turn to the middle of the view, and lights them up once. */
export function arriveAt(
  pane: HTMLElement,
  turn: Element,
  target: ArrivalTarget = {},
  smooth = false,
): void {
  const words = turn.querySelector('[data-source-text]')
  if (!words) return
  const found = fragmentsOf(words, target)
  const parts = found.length > 0 ? found : [words]
  const glides = smooth && !prefersReducedMotion()
  pane.scrollTo({ top: placeOf(pane, parts), behavior: glides ? 'smooth' : 'instant' })
  if (!smooth) {
    const landed = pane.scrollTop
    setTimeout(() => {
      if (Math.abs(pane.scrollTop - landed) <= 2) pane.scrollTop = placeOf(pane, parts)
    }, SETTLED)
  }
  for (const part of parts) pulse(part)
}

const pulses = new WeakMap<Element, number>()

/** One that still runs starts over. */
function pulse(part: Element): void {
  clearTimeout(pulses.get(part))
  part.removeAttribute('data-pulse')
  part.getBoundingClientRect()
  part.toggleAttribute('data-pulse', true)
  pulses.set(
    part,
    window.setTimeout(() => part.removeAttribute('data-pulse'), PULSE),
  )
}

function fragmentsOf(words: Element, { ids = [], span }: ArrivalTarget): HTMLElement[] {
  const fragments = [
    ...words.querySelectorAll<HTMLElement>('[data-ipa-fragment]:not([data-whitespace])'),
  ]
  const named = fragments.filter((each) =>
    ids.some((id) => each.matches(withKey('data-statement-ids', id))),
  )
  if (named.length > 0 || !span) return named
  return fragments.filter(
    ({ dataset }) => Number(dataset.start) < span.end && span.start < Number(dataset.end),
  )
}

function placeOf(pane: HTMLElement, parts: readonly Element[]): number {
  const top = parts[0]?.getBoundingClientRect().top ?? 0
  const bottom = parts.at(-1)?.getBoundingClientRect().bottom ?? top
  const height = Math.min(bottom - top, MIDDLE * pane.clientHeight)
  const fromTop = top - pane.getBoundingClientRect().top
  return pane.scrollTop + fromTop - (pane.clientHeight - height) / 2
}
