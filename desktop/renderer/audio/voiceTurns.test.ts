/*
 * Checks how timed turns merge into runs of one voice, and how the voice heard differs from the
 * one that holds the floor.
 */
import { expect, test } from 'vitest'
import type { Voice } from '../../shared/speakers/voiceRoles'
import { makeDocument } from '../../testing/makeTurn'
import { holderAt, turnsOf, voiceAt } from './voiceTurns'

const roles = new Map<string, Voice>([['I', 'interviewer']])
const runs = (...turns: [start: number, end: number, speaker: string][]) =>
  turnsOf(
    makeDocument(...turns.map(([start, end, speaker]) => ({ start, end, speaker }))).segments,
    roles,
  )

test('one voice goes on over a breath, not over a pause', () => {
  // The gap of 0.3 seconds is bridged, that of 0.4 is not, and the turn from 7 to 7 has no length
  // and is dropped.
  expect(runs([5, 6, 'A'], [0, 4, 'A'], [4.3, 4.6, ' A'], [7, 7, 'I'])).toEqual([
    { start: 0, end: 4.6, voice: 'participant' },
    { start: 5, end: 6, voice: 'participant' },
  ])
})

test('a word thrown in is heard, and leaves the floor to whoever has it', () => {
  const turns = runs([0, 30, 'A'], [10, 10.6, 'I'], [31, 40, 'I'])
  expect([10.3, 20, 30.5, 35, 41].map((time) => voiceAt(turns, time))).toEqual([
    'interviewer',
    'participant',
    undefined,
    'interviewer',
    undefined,
  ])
  // The word at 10 lasts 0.6 seconds, too short to take the floor. The turn from 31 counts from
  // 31.12 on.
  expect([-1, 10.3, 31.1, 31.2].map((time) => holderAt(turns, time))).toEqual([
    'participant',
    'participant',
    'participant',
    'interviewer',
  ])
})
