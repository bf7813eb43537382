/*
 * Checks how the written lines of a turn are shared out when it is split before its second
 * sentence.
 */
import { expect, test } from 'vitest'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeTurn } from '../../testing/makeTurn'
import { partNotes } from './partNotes'

const text = 'The tea went cold. Nobody came.'
const on = (quote: string, note_kind: 'conceptual' | 'experiential', note_text: string) =>
  makeAnnotation({ quote, note_kind, note_text })

test('notes and statements on the second half of a turn go with it, and all others stay', () => {
  const turn = makeTurn({
    text,
    experiential_statement: 'Waiting alone',
    conceptual_notes: 'Alone\nTime\nAlone\nagain\nTyped by hand',
  })
  // The split is at 18. 'Nobody' starts at 19 and goes; 'cold. Nobody' starts at 13 and stays, as
  // does a record on the whole turn, which has no span.
  const extracts = [
    on('Nobody', 'conceptual', 'Alone\nagain'),
    on('Nobody', 'conceptual', 'Alone'),
    on('tea', 'conceptual', 'Time'),
    on('Nobody came.', 'experiential', 'Waiting alone'),
    on(text, 'experiential', 'Typed by hand'),
    on('cold. Nobody', 'conceptual', 'Typed by hand'),
  ]
  // The lines that go keep the order of the field, not that of the records.
  expect(partNotes(turn, text.indexOf(' Nobody'), extracts)).toEqual([
    { experiential_statement: '', conceptual_notes: 'Time\nTyped by hand' },
    { experiential_statement: 'Waiting alone', conceptual_notes: 'Alone\nAlone\nagain' },
  ])
})
