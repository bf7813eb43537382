/*
 * Checks that a category can't be nested under itself or its own descendants.
 */
import { expect, test } from 'vitest'
import { frameworkParentLoops } from './frameworkCategories'

const categories = [
  { id: 'home' },
  { id: 'rent', parentId: 'home' },
  { id: 'debt', parentId: 'rent' },
  { id: 'orphan', parentId: 'gone' },
]

/**
 * From `debt` the walk climbs through `rent` to `home`, a loop; from `orphan` it ends at the
 * unknown `gone`.
 */
const cases: [child: string, parent: string, loops: boolean][] = [
  ['home', 'home', true],
  ['home', 'debt', true],
  ['debt', 'home', false],
  ['home', 'orphan', false],
]
for (const [child, parent, loops] of cases) {
  test(`${child} ${loops ? 'can’t' : 'can'} be nested under ${parent}`, () => {
    expect(frameworkParentLoops(categories, child, parent)).toBe(loops)
  })
}
