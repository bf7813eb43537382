/*
 * Checks that statement keys move between groups, the set-aside list and neither, and that a key
 * can be replaced wherever it stands. The tests share one arrangement, which both functions leave
 * unchanged because they build new objects.
 */
import { expect, test } from 'vitest'
import { moveInArrangement, remapArrangementStatement } from './arrangeStatements'
import type { ArrangementDraft } from './caseArrangements'

const arrangement: ArrangementDraft = {
  id: 'arrangement',
  transcript_id: 'interview',
  name: 'First sort',
  groups: [
    { id: 'g1', name: 'Waiting', statement_keys: ['a', 'b'] },
    { id: 'g2', name: 'Home', statement_keys: ['c'] },
  ],
  set_aside: ['d'],
  reasons: { d: 'Repeats', a: 'Vague' },
  canvas: { version: 1, statements: { a: { x: 1, y: 2 } } },
}

/**
 * The moved keys arrive in the order given, "d" before "a". For g1, "a" is taken out first and
 * added again, hence "b", "d", "a" with no duplicate.
 */
const moves: [target: string, groups: string[][], aside: string[]][] = [
  ['g2', [['b'], ['c', 'd', 'a']], []],
  ['g1', [['b', 'd', 'a'], ['c']], []],
  ['aside', [['b'], ['c']], ['d', 'a']],
  ['available', [['b'], ['c']], []],
]
for (const [target, groups, aside] of moves) {
  test(`statements move to the end of ${target}`, () => {
    const moved = moveInArrangement(arrangement, ['d', 'a'], target)
    expect(moved.groups.map((group) => group.statement_keys)).toEqual(groups)
    expect(moved.set_aside).toEqual(aside)
  })
}

test('nothing moves to a group that does not exist', () => {
  // The very same object comes back, not an equal copy.
  expect(moveInArrangement(arrangement, ['a'], 'gone')).toBe(arrangement)
})

test('a statement keeps its places under a new key', () => {
  const before = JSON.stringify(arrangement)
  // Comparing the JSON text also holds the order of keys and entries, in groups, reasons and
  // canvas alike.
  expect(JSON.stringify(remapArrangementStatement(arrangement, 'a', 'new'))).toBe(
    before.replaceAll('"a"', '"new"'),
  )
  const { canvas, ...plain } = arrangement
  expect(remapArrangementStatement(plain, 'a', 'new')).not.toHaveProperty('canvas')
})
