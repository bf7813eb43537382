/*
 * Checks how a turn's text is cut into runs under the same statements, and those into pieces under
 * the same notes. Each result is written out as one string, so that a case can be read at a
 * glance.
 */
import { expect, test } from 'vitest'
import { markTurn } from './turnMarks'

const at = (id: string, start: number, end: number) => ({ id, start, end })
const noted = (kind: 'exploratory' | 'linguistic', start: number, end: number) => ({
  kind,
  start,
  end,
})

/**
 * In runs, '4-8:long,short' is letters 4 to 8 under two statements, the leading one first;
 * brackets hold the pieces with notes. In the last case the note from 2 to 14 is cut at 10, where
 * the mark ends.
 */
const cases: [
  rule: string,
  statements: ReturnType<typeof at>[],
  notes: ReturnType<typeof noted>[],
  runs: string,
][] = [
  ['draws a plain turn in one piece', [], [], '0-21'],
  [
    'lets the earlier of two statements lead the words they share',
    [at('short', 4, 8), at('long', 2, 12)],
    [],
    '0-2 2-4:long 4-8:long,short 8-12:long 12-21',
  ],
  [
    'lets a statement on some words lead them over one on the whole turn',
    [at('whole', 0, 20), at('part', 4, 8)],
    [],
    '0-4:whole 4-8:part,whole 8-20:whole 20-21',
  ],
  [
    'cuts notes inside a mark, and names each kind once',
    [at('statement', 0, 10)],
    [noted('linguistic', 2, 14), noted('linguistic', 2, 6), noted('exploratory', 4, 6)],
    '0-10:statement[2-4 linguistic|4-6 linguistic exploratory|6-10 linguistic] 10-21[10-14 linguistic]',
  ],
]
for (const [rule, statements, notes, runs] of cases) {
  test(rule, () => {
    const drawn = markTurn('She left before tea. ', statements, notes).map(
      ({ start, end, statementIds, pieces }) => {
        // Pieces without notes are left out of the string, though markTurn returns them.
        const written = pieces
          .filter(({ kinds }) => kinds.length > 0)
          .map((piece) => `${piece.start}-${piece.end} ${piece.kinds.join(' ')}`)
        const marks = statementIds.length > 0 ? `:${statementIds}` : ''
        return `${start}-${end}${marks}${written.length > 0 ? `[${written.join('|')}]` : ''}`
      },
    )
    expect(drawn.join(' ')).toBe(runs)
  })
}
