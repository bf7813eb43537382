import { expect, test } from 'vitest'
import { interviewToCheck, nextToCheck } from './interviewToCheck'

/** Interviews by id; those in capitals are pseudonymised. */
const interviews = (ids: string) =>
  [...ids].map((id) => ({ id, pseudonymised: id === id.toUpperCase() }))

const cases: [
  rule: string,
  ids: string,
  wanted: (string | null)[],
  current?: string,
  next?: string,
][] = [
  ['begins with the first that needs pseudonyms', 'Abc', [null], 'b', 'c'],
  ['begins with the first when none does', 'AB', [null], 'A', undefined],
  ['shows the one asked for', 'abC', ['C', 'a'], 'C', 'a'],
  ['stays with the one shown when an unknown one is asked for', 'abC', ['x', 'C'], 'C', 'a'],
  ['shows none when there is none', '', ['x'], undefined, undefined],
]
for (const [rule, ids, wanted, current, next] of cases) {
  test(rule, () => {
    const listed = interviews(ids)
    const shown = interviewToCheck(listed, ...wanted)
    expect([shown?.id, nextToCheck(listed, shown)?.id]).toEqual([current, next])
  })
}
