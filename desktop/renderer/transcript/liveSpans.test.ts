import { expect, test } from 'vitest'
import { liveSpanAt } from './liveSpans'

/** Spans are written as their start and end, which are their ids too. */
const cases: [rule: string, spans: string, place: number, live?: string][] = [
  ['the narrower of two', '0-40 5-15', 8, '5-15'],
  ['of two as narrow, the one that starts first', '8-18 5-15', 9, '5-15'],
  ['none at its end', '0-4', 4],
  ['never an empty one', '3-3', 3],
  ['none before the first word', '0-4', -1],
]
for (const [rule, spans, place, live] of cases) {
  test(`a place is in ${rule}`, () => {
    const all = spans.split(' ').map((id) => {
      const [start = 0, end = 0] = id.split('-').map(Number)
      return { id, start, end }
    })
    expect(liveSpanAt(all, place)).toBe(live)
  })
}
