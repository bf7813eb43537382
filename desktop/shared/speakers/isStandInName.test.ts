/*
 * Checks which names merely fill a place: blank or missing ones, and generic words with nothing
 * but a speaker number added.
 */
import { expect, test } from 'vitest'
import { isStandInName } from './isStandInName'

test.each([
  'Participant',
  ' the Interviewee ',
  'SPEAKER_01',
  'speaker-2',
  'Speaker',
  ' ',
  undefined,
])('%j stands in for a name', (name) => expect(isStandInName(name)).toBe(true))

test.each(['Participant A', 'Speaker One', 'Theperson', 'Ann'])('%j is a name', (name) => {
  expect(isStandInName(name)).toBe(false)
})
