/*
 * Checks that countStatements counts a statement once when it is both annotated and written in its
 * turn, and that it leaves out blank notes, other kinds and other interviews.
 */
import { expect, test } from 'vitest'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeDocument } from '../../testing/makeTurn'
import { countStatements } from './countStatements'

const statement = (segment_id: string | undefined, line_number: number, note_text = 'Waits.') =>
  makeAnnotation({ note_kind: 'experiential', note_text, segment_id, line_number })

const document = makeDocument(
  { text: 'At low tide.', experiential_statement: 'Waits.' },
  { text: 'Then it came.', experiential_statement: 'Is found again.' },
  { text: 'And went.', experiential_statement: ' ' },
)

test('a statement counts once, wherever its turn has moved to', () => {
  const notes = [
    // Written when its turn stood two lines further down.
    statement('turn-1', 3),
    statement('turn-1', 3, 'Is patient.'),
    statement(undefined, 3, '  '),
    makeAnnotation({ note_kind: 'exploratory', note_text: 'Waits.', line_number: 2 }),
    { ...statement('turn-2', 2), transcript_id: 'another' },
  ]
  // "Waits." and "Is patient." come from notes, "Is found again." from turn 2 itself. The
  // exploratory note and the other interview's add nothing.
  expect(countStatements(notes, 'interview', document)).toBe(3)
  // Without a document only the two written experiential notes remain.
  expect(countStatements(notes, 'interview')).toBe(2)
})
