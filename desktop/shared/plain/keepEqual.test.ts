/*
 * Checks that keepEqual returns the earlier objects themselves wherever nothing changed, and the
 * later content everywhere else. Identity is what counts here, so the tests use toBe or === beside
 * comparisons of content.
 */
import { expect, test } from 'vitest'
import { keepEqual } from './keepEqual'

const earlier = {
  revision: 'a',
  themes: [
    { id: '1', name: 'Sea' },
    { id: '2', name: 'Home' },
  ],
}

test('an equal copy is the earlier value itself', () => {
  expect(keepEqual(earlier, structuredClone(earlier))).toBe(earlier)
})

test('what changed is new, and everything beside it stays', () => {
  const copy = structuredClone(earlier)
  const later = { ...copy, themes: copy.themes.with(0, { id: '1', name: 'Tide' }) }
  const kept = keepEqual(earlier, later)
  expect(kept).toEqual(later)
  expect([kept.themes === earlier.themes, kept.themes[1] === earlier.themes[1]]).toEqual([
    false,
    true,
  ])
})

// The second record is still at index 1; the first went from 0 to 2, where the earlier list has
// nothing, so it can only be found by its id.
test('a record stays when others before it come or go', () => {
  const [first, second] = earlier.themes
  const later = [{ id: '0', name: 'Tide' }, { ...second }, { ...first }]
  const kept = keepEqual(earlier.themes, later)
  expect(kept).toEqual(later)
  expect([kept[1] === second, kept[2] === first]).toEqual([true, true])
})

/**
 * Pairs that are easily taken for equal: { a: undefined } and { b: undefined } have as many
 * members and the same value, and only the names differ.
 */
const different: [what: string, earlier: unknown, later: unknown][] = [
  ['a list that has shrunk', [1, 2], [1]],
  ['a record that lost a member', { a: 1, b: 2 }, { a: 1 }],
  ['a member that is there without a value', { a: 1 }, { a: 1, b: undefined }],
  ['one member in the place of another', { a: undefined }, { b: undefined }],
  ['a list in the place of a record', {}, []],
  ['nothing in the place of a record', {}, null],
]
for (const [what, before, after] of different) {
  // toEqual would overlook a member that is undefined; toStrictEqual doesn't.
  test(`${what} is a change`, () => expect(keepEqual(before, after)).toStrictEqual(after))
}
