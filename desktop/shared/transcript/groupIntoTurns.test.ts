/*
 * Checks where neighbouring pieces merge into one turn and where they part, with values on both
 * sides of each limit. Each row changes the second of two turns; the first ends at 10 s, so a
 * start of 11.75 is a pause of 1.75 s.
 */
import { expect, test } from 'vitest'
import { makeTurn } from '../../testing/makeTurn'
import { groupIntoTurns } from './groupIntoTurns'
import type { TranscriptSegment } from './transcriptDocument'

type Fields = Partial<TranscriptSegment>

const groupings: [rule: string, next: Fields, firstLength: number, turns: number][] = [
  ['merges after a pause of 1.7499 s', { start: 11.7499 }, 1, 1],
  ['parts at a pause of 1.75 s', { start: 11.75 }, 1, 2],
  ['parts turns that overlap', { start: 9.99 }, 1, 2],
  ['parts speakers', { start: 10, speaker: 'Ann' }, 1, 2],
  ['merges up to 699 characters', { start: 10, text: 'x'.repeat(299) }, 400, 1],
  ['parts at 700 characters', { start: 10, text: 'x'.repeat(300) }, 400, 2],
]
for (const [rule, next, length, turns] of groupings) {
  test(`grouping ${rule}`, () => {
    // Line numbers 7 and 8 show that the result is counted from 1 again.
    const first = makeTurn({ text: 'x'.repeat(length), line_number: 7 })
    const grouped = groupIntoTurns([first, makeTurn({ ...next, line_number: 8 })])
    expect(grouped.map((turn) => turn.line_number)).toEqual(turns === 1 ? [1] : [1, 2])
  })
}
