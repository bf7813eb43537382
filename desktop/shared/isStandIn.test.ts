/*
 * Checks that bare role words, numbered speaker labels, blanks and undefined count as no name,
 * while 'Speaker One' is one.
 */
import { expect, test } from 'vitest'
import { isStandIn } from './isStandIn'

test.each([
  'Participant',
  ' the Interviewee ',
  'SPEAKER_01',
  'speaker-2',
  'Speaker',
  ' ',
  undefined,
])('%j stands in for a name', (name) => expect(isStandIn(name)).toBe(true))

test.each(['Participant A', 'Speaker One', 'Theperson', 'Ann'])('%j is a name', (name) => {
  expect(isStandIn(name)).toBe(false)
})
