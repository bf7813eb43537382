/*
 * Checks how notes with records are matched to lines of a turn's field, and which words of the
 * turn they are about. The first tests run pageNotes on whole fields; the table at the end runs
 * noteSpan alone.
 */
import { expect, test } from 'vitest'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeTurn } from '../../testing/makeTurn'
import { noteSpan, pageNotes } from './pageNotes'

const note = (id: string, note_text: string, created_at: string) =>
  makeAnnotation({ id, note_text, created_at, note_kind: 'exploratory', quote: 'tea' })

const turn = (exploratory_notes: string) =>
  makeTurn({ id: 'turn', text: 'The tea went cold.', exploratory_notes })

test('notes find their lines by age, and what nobody claims is the free note', () => {
  // The records are given out of order on purpose: sorted by created_at, 'older' claims the first
  // 'Waits' and 'younger' the one at 12. 'changed' finds no line, so it is left out.
  const found = pageNotes(turn('Waits\nAlone\nWaits\nAgain'), [
    note('younger', 'Waits', '2'),
    note('older', 'Waits ', '1'),
    note('changed', 'Was alone', '0'),
  ])
  expect(found).toMatchObject([
    { key: 'ann:older', text: 'Waits', span: { start: 4, end: 7 }, block: { start: 0, end: 5 } },
    { key: 'ann:younger', block: { start: 12, end: 17 } },
    { key: 'free:turn:exploratory', text: 'Alone\nAgain' },
  ])
})

test('an older note takes no line of a longer one', () => {
  // The short note is older and could claim 0 to 5, which would break up the long one's lines. It
  // gets the copy at 11 instead, yet still comes first in the result.
  const notes = [note('short', 'Waits', '1'), note('long', 'Waits\nlong', '2')]
  expect(pageNotes(turn('Waits\nlong\nWaits'), notes)).toMatchObject([
    { key: 'ann:short', block: { start: 11, end: 16 } },
    { key: 'ann:long', block: { start: 0, end: 10 } },
  ])
})

const text = ' Yes. Cold. Yes. '
/**
 * Without letters the span is undefined, which stands for the whole turn. 'Yes.' is found twice,
 * so only its start at 12 tells which one is meant.
 */
const spans: [about: string, quote: string, start: number | undefined, letters?: string][] = [
  ['its words', 'Yes.', 12, 'Yes.'],
  ['words that stand there once', 'Cold.', undefined, 'Cold.'],
  ['the whole turn when its words stand there twice', 'Yes.', undefined],
  ['the whole turn when its words are gone', 'Warm.', undefined],
  ['the whole turn without the blanks around it', 'Yes. Cold. Yes.', 1],
]
for (const [about, quote, quote_start, letters] of spans) {
  test(`a note is about ${about}`, () => {
    const quote_end = quote_start === undefined ? undefined : quote_start + quote.length
    const span = noteSpan({ quote, quote_start, quote_end }, text)
    expect(span && text.slice(span.start, span.end)).toBe(letters)
  })
}
