/*
 * Checks what is built for storage from a turn: a note, with or without chosen words, and a diary
 * entry, with or without a participant's name.
 */
import { expect, test } from 'vitest'
import { makeTurn } from '../../../testing/makeTurn'
import type { OpenInterview } from '../useInterview'
import { noteRecord, reflectionEntry } from './records'

/**
 * 3725.4 seconds are 1 hour, 2 minutes and 5.4 seconds, hence “1:02:05” below. The space at the
 * end of the text shows that the quote of a whole turn is trimmed.
 */
const turn = makeTurn({ line_number: 12, start: 3725.4, text: 'The tea was cold. ' })
const open = {
  source: { projectId: 'tea', transcriptId: 'ruth', transcriptTitle: '', participant: 'Ana' },
} as OpenInterview

test('a note on words knows their place, and one on the whole turn has none', () => {
  // “The ” takes places 0 to 3, so “tea” runs from 4 up to, but not including, 7.
  const some = noteRecord(open, turn, { start: 4, end: 7 }, 'linguistic', 'Small')
  expect(some).toMatchObject({ quote: 'tea', quote_start: 4, quote_end: 7, timestamp: '1:02:05' })
  const all = noteRecord(open, turn, undefined, 'linguistic', 'Short')
  expect(all).toMatchObject({ quote: 'The tea was cold.', note_kind: 'linguistic' })
  expect(all).not.toHaveProperty('quote_start')
})

test('a reflection says which turn and whose it is about', () => {
  const about = (participant: string) =>
    reflectionEntry({ meta: { id: 'ruth', participant } } as OpenInterview, turn, 'tea\nwas', 'Oh.')
  expect(about('Ana')).toMatchObject({
    title: 'Reflection: turn 12 · Ana',
    text: 'Oh.\n\n> Turn 12 · “tea was”',
  })
  expect(about('').title).toBe('Reflection: turn 12')
})
