/*
 * Checks that colours are dealt in groups of six by date of creation, whatever the order of the
 * list.
 */
import { expect, test } from 'vitest'
import { participantColours } from './participantColours'

/**
 * Days start at 10 to keep two digits, since dates are compared as text.
 */
const interviews = (ids: string) =>
  [...ids].map((id, day) => ({ id, created_at: `2026-01-${10 + day}` }))
const coloursOf = (ids: string, study = ids) => [...ids].map(participantColours(interviews(study)))

test('six participants all have different colours, twelve have each colour twice, and a new one changes none', () => {
  const twelve = coloursOf('abcdefghijkl')
  expect(new Set(twelve.slice(0, 6)).size).toBe(6)
  expect(new Set(twelve.slice(6)).size).toBe(6)
  // Here e and f join the group of a to d without taking a colour from them.
  expect(coloursOf('abcd', 'abcdefghijkl')).toEqual(coloursOf('abcd'))
  const listed = participantColours(interviews('abcd').reverse())
  expect([...'abcd'].map(listed)).toEqual(coloursOf('abcd'))
  // The first keeps what falls to it by itself, as does one whose interview is gone.
  expect(coloursOf('a', 'abc')).toEqual(coloursOf('a', ''))
})
