/*
 * Follows one journal from a key that isn't there yet to its removal, while the journal beside it
 * stays as it was.
 */
import { expect, test } from 'vitest'
import { writeJournal } from './writeJournal'

test('a journal is there from its first letter until its last one goes', () => {
  const kept = { dataset: { text: 'Both wait.', observations: [] } }
  const written = writeJournal(kept, 'Ann', (journal) => ({ ...journal, text: 'H' }))
  expect(written).toEqual({ ...kept, Ann: { text: 'H', observations: [] } })
  expect(writeJournal(written, 'Ann', (journal) => ({ ...journal, text: '' }))).toEqual(kept)
})
