import { onOneLine } from './onOneLine'

/** A text on one line, cut at a word where one ends near the limit, with "…" for what is left out. */
export function clipWords(text: string, max: number): string {
  const line = onOneLine(text)
  if (line.length <= max) return line
  const lastSpace = line.slice(0, max + 1).lastIndexOf(' ')
  const cut = line.slice(0, lastSpace > max * 0.6 ? lastSpace : max)
  // Neither punctuation nor half an emoji stays at the end.
  return `${cut.replace(/[\s,.;:!?–—\uD800-\uDBFF-]+$/, '')}…`
}
