/*
 * Runs the replacement map against projects made in a temporary data folder, which has to be set
 * up before the first test opens the database. The tests fix what counts as a duplicate and what
 * an empty field does in an update.
 */
import { expect, test } from 'vitest'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { createProject } from './projects'
import { addPseudonym, listPseudonyms, updatePseudonym } from './pseudonyms'

temporaryDataFolder()

test('a real value stands once in a project, letter case counting', () => {
  // Two projects, because a value is refused only within its own: "Ada" is added to the second one
  // further down without an error.
  const [one, two] = ['One', 'Two'].map((title) => createProject({ title }).id) as [string, string]
  // The spaces are trimmed before storing, and the unknown category 'ship' ends up as 'other'.
  addPseudonym(one, { real_value: ' Ada ', pseudonym: 'Zoe', category: 'ship' })
  expect(() => addPseudonym(one, { real_value: 'Ada', pseudonym: 'Eve' })).toThrow(
    '"Ada" is already in the replacement map.',
  )
  const other = addPseudonym(one, { real_value: 'ADA', pseudonym: 'ZOE', category: 'person' })
  expect(() => updatePseudonym(other.id, { real_value: 'Ada ' })).toThrow(
    '"Ada" is already in the replacement map.',
  )
  // Saving an entry with its own value must not count as a duplicate of itself.
  updatePseudonym(other.id, { real_value: 'ADA' })
  addPseudonym(two, { real_value: 'Ada', pseudonym: 'Zoe' })
  expect(listPseudonyms(one)).toMatchObject([
    { real_value: 'Ada', category: 'other' },
    { real_value: 'ADA', category: 'person' },
  ])
})

test('an empty pseudonym keeps the old one, empty notes clear them', () => {
  const { id } = createProject({ title: 'Tides' })
  const entry = addPseudonym(id, { real_value: 'Ada', pseudonym: 'Zoe', notes: 'sister' })
  updatePseudonym(entry.id, { pseudonym: ' ', notes: '', category: 'place' })
  expect(listPseudonyms(id)).toEqual([{ ...entry, notes: '', category: 'place' }])
  expect(() => updatePseudonym('other', {})).toThrow('Replacement entry not found.')
})
