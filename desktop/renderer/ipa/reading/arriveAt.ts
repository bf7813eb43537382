import type { StatementSpan } from '../../../shared/coding/statementSpan'
import { showWords } from '../../coding/ReadingPlace'
import { withKey } from './keyTokens'

interface ArrivalTarget {
  /** Keys of statements. */
  ids?: readonly string[] | undefined
  /** Where they stand, for when none of them is drawn. */
  span?: StatementSpan | undefined
}

/** Milliseconds that words are lit for. */
const PULSE = 1100

/** Brings words of a turn to the middle of the view, and lights them up once. */
export function arriveAt(words: Element, target: ArrivalTarget, glides = false): void {
  const found = fragmentsOf(words, target)
  const [first, last] = [found[0], found.at(-1)]
  const drawn = first &&
    last && { start: Number(first.dataset.start), end: Number(last.dataset.end) }
  showWords(words, target.span ?? drawn, glides)
  lightWords(words, target)
}

/** Lights up words of a turn once. */
export function lightWords(words: Element, target: ArrivalTarget): void {
  const found = fragmentsOf(words, target)
  for (const part of found.length > 0 ? found : [words]) pulse(part)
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
