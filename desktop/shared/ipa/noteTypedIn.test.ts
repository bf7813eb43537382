/*
 * Checks which edits of a note field rewrite a note's record and which leave it alone. The tests
 * place one note in a field through pageNotes, then hand noteTypedIn the field before and after
 * typing. The last one calls it twice, feeding the emptied note back in.
 */
import { expect, test } from 'vitest'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeTurn } from '../../testing/makeTurn'
import { noteTypedIn } from './noteTypedIn'
import { pageNotes } from './pageNotes'

const before = 'Free\nWaits alon\nToo'
/**
 * No text means no change: the edit reaches outside the note's lines, or its old text still stands
 * among them.
 */
const typed: [what: string, after: string, text: string | undefined][] = [
  ['a letter in it', 'Free\nWaits alone\nToo', 'Waits alone'],
  ['a blank before it', 'Free\n Waits alon\nToo', undefined],
  ['a blank after it', 'Free\nWaits alon \nToo', undefined],
  ['a line below it', 'Free\nWaits alon\nAgain\nToo', undefined],
  ['a line in it', 'Free\nWaits\nalon\nToo', 'Waits\nalon'],
  ['a letter above it', 'Freed\nWaits alon\nToo', undefined],
  ['words over it and the next', 'Free\nWaits o', undefined],
]
for (const [what, after, text] of typed) {
  test(`with ${what}, a note ${text ? 'changes' : 'stays as it is'}`, () => {
    const note = makeAnnotation({ id: 'note', note_kind: 'linguistic', note_text: 'Waits alon' })
    const notes = pageNotes(makeTurn({ linguistic_notes: before }), [note])
    expect(noteTypedIn(notes, 'linguistic', before, after)).toEqual(
      text ? { changes: { note: { note_kind: 'linguistic', note_text: text } } } : {},
    )
  })
}

test('a note whose last line is deleted keeps the others', () => {
  const note = makeAnnotation({ id: 'note', note_kind: 'linguistic', note_text: 'Waits\nalone' })
  const notes = pageNotes(makeTurn({ linguistic_notes: 'Waits\nalone\nToo' }), [note])
  // Told from its start, the edit spans 6 to 12 and passes the note's end at 11. Told from its
  // end, it spans 5 to 11 and fits, which leaves the note 0 to 5.
  expect(noteTypedIn(notes, 'linguistic', 'Waits\nalone\nToo', 'Waits\nToo')).toEqual({
    changes: { note: { note_kind: 'linguistic', note_text: 'Waits' } },
  })
})

test('a note whose lines are deleted and typed anew is the same note', () => {
  const note = makeAnnotation({ id: 'note', note_kind: 'linguistic', note_text: 'Waits alon' })
  const notes = pageNotes(makeTurn({ linguistic_notes: before }), [note])
  // The block shrinks from 5-15 to an empty 5-5, so a letter typed at 5 next falls into it.
  const { emptied } = noteTypedIn(notes, 'linguistic', before, 'Free\n\nToo')
  expect(
    noteTypedIn(emptied ? [emptied] : [], 'linguistic', 'Free\n\nToo', 'Free\nL\nToo'),
  ).toEqual({
    changes: { note: { note_kind: 'linguistic', note_text: 'L' } },
  })
})
