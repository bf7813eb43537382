import { type Parts, sameStart } from './sameStart'

/** How many characters or paragraphs two texts have in common at their start and, beside those, at their end. */
export function sameEnds(one: Parts, other: Parts): { start: number; end: number } {
  const start = sameStart(one, other)
  const most = Math.min(one.length, other.length) - start
  let end = 0
  while (end < most && one.at(-1 - end) === other.at(-1 - end)) end++
  return { start, end }
}
