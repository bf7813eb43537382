/*
 * Checks which changes to a document count as a change of its timing, by altering one field at a
 * time.
 */
import { expect, test } from 'vitest'
import { makeDocument } from '../../testing/makeTurn'
import { sameTiming } from './sameTiming'

test('notes and codes leave the timing as it is; words, speakers and times do not', () => {
  const interview = makeDocument({ text: 'Home.' })
  const { segments } = interview
  // Copies each turn, so that the fields are compared and not just the objects.
  const withTurn = (fields: object) => ({
    ...interview,
    segments: segments.map((turn) => ({ ...turn, ...fields })),
  })
  expect(sameTiming(interview, withTurn({ memo: 'Note', codes: ['Home'] }))).toBe(true)
  // Words are compared by identity, so another array counts as a change.
  for (const fields of [{ text: 'House.' }, { speaker: 'Ada' }, { end: 11 }, { words: [] }]) {
    expect(sameTiming(interview, withTurn(fields))).toBe(false)
  }
  expect(sameTiming(interview, { ...interview, segments: [] })).toBe(false)
  expect(sameTiming(interview, { ...interview, participant_pseudonym: 'Ada' })).toBe(false)
  // Two missing documents are the same only if both are null or both undefined.
  expect([sameTiming(null, undefined), sameTiming(null, null)]).toEqual([false, true])
})
