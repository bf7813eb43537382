/*
 * Checks, on one small family of categories, where a category may sit and which names are taken.
 * Each row of the table looks its category up by id and compares the offered parents by name, in
 * the order of the family.
 */
import { expect, test } from 'vitest'
import { type CodeCategory, isNameTaken, possibleParents } from './codeCategories'

const category = (id: string, fields: Partial<CodeCategory> = {}): CodeCategory => ({
  id,
  name: id,
  codeIds: [],
  ...fields,
})

/**
 * Garden is nested and Attic is archived, so each is offered just to the category that already
 * sits in it.
 */
const kin = [
  category('Home'),
  category('Garden', { parentId: 'Home' }),
  category('Shed', { parentId: 'Garden' }),
  category('Attic', { archived: true }),
  category('Trunk', { parentId: 'Attic' }),
  category('Work'),
]
const parents: [rule: string, id: string, offered: string[]][] = [
  ['one on its own sits in others that stand on their own', 'Work', ['Home']],
  ['one whose parent was placed elsewhere keeps it', 'Shed', ['Home', 'Garden', 'Work']],
  ['one whose parent is archived keeps it', 'Trunk', ['Home', 'Attic', 'Work']],
]
for (const [rule, id, offered] of parents) {
  test(rule, () => {
    const own = kin.find((other) => other.id === id) as CodeCategory
    expect(possibleParents(kin, own).map(({ name }) => name)).toEqual(offered)
  })
}

test('a name is taken by what is in use, in any case, but not by what it replaces', () => {
  expect(isNameTaken(kin, ' home ')).toBe(true)
  expect(isNameTaken(kin, 'Attic')).toBe(false)
  // What is replaced is given by id, which here equals the name.
  expect(isNameTaken(kin, 'Home', ['Home'])).toBe(false)
})
