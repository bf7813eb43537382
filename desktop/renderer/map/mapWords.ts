import { onOneLine } from '../../shared/plain/onOneLine'
import type { MapKind } from './MapGraph'

/** What each kind of node is called on it. */
export const kindLabel: Record<MapKind, string> = {
  theme: 'Theme',
  code: 'Code',
  case: 'Participant',
  pet: 'PET',
  get: 'GET',
  es: 'ES',
  loose: 'Statements',
}

/** A link's label, as its chip has room for it. */
export const shortenMapLinkLabel = (label: string, limit = 28): string =>
  cut(onOneLine(label), limit)

/** What was said, as a node has room for it. */
export const shorten = (text: string): string => cut(text, 65)

/** How many letters must fit into one line. */
export const longestWord = (text: string): number =>
  Math.max(...text.split(/[\s-]/).map(({ length }) => length))

/** Half an emoji doesn't stay at the end. */
const cut = (text: string, limit: number): string =>
  text.length > limit
    ? `${text
        .slice(0, limit)
        .replace(/[\uD800-\uDBFF]$/, '')
        .trim()}…`
    : text
