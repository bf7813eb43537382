import { expect, test } from 'vitest'
import { EMPTY } from './focusHarvestRecord'
import {
  cancelSession,
  completeIfDue,
  fillsOf,
  pauseSession,
  progressOf,
  resumeSession,
  startSession,
} from './focusSession'

const START = Date.UTC(2025, 2, 4, 9)
const after = (minutes: number) => START + minutes * 60_000
const started = (minutes: number) => startSession(EMPTY, minutes, START)

test.each([
  [24.5, 25],
  [0, 1],
  [500, 180],
])('a wish for %d minutes plans %d', (wish, planned) => {
  expect(started(wish).live?.plannedMinutes).toBe(planned)
})

test.each([
  [24, 0],
  [25, 1],
  [50, 2],
  [180, 7],
])('%d minutes that run to their end earn %d jars, dated when they were due', (minutes, jars) => {
  const { harvest, completed } = completeIfDue(started(minutes), after(minutes + 600))
  expect(completed).toMatchObject({ endedAt: after(minutes), focusedMinutes: minutes, jars })
  expect(harvest).toEqual({ version: 1, live: null, sessions: [completed] })
})

test('a pause moves the end, and nothing completes while it lasts', () => {
  const paused = pauseSession(started(25), after(5))
  expect(completeIfDue(paused, after(500)).completed).toBeNull()
  const resumed = resumeSession(paused, after(15))
  expect(completeIfDue(resumed, after(34.9)).completed).toBeNull()
  expect(completeIfDue(resumed, after(60)).completed?.endedAt).toBe(after(35))
})

test.each([
  [0.99, 0],
  [12.5, 12],
  [90, 50],
])('ended early after %d minutes, a session counts %d and earns no jar', (passed, minutes) => {
  const { live, sessions } = cancelSession(started(50), after(passed))
  expect(live).toBeNull()
  expect(sessions).toMatchObject([{ endedAt: after(passed), focusedMinutes: minutes, jars: 0 }])
})

test('the first second still shows the whole length', () => {
  const { live } = started(25)
  const left = [0, 999, 1000, 2_000_000].map(
    (passed) => live && progressOf(live, START + passed).remainingSeconds,
  )
  expect(left).toEqual([1500, 1500, 1499, 0])
})

test.each([
  [20, 0.5, [0.5]],
  [60, 0.5, [1, 0.2]],
  [60, 0.9, [1, 1]],
])('of %d minutes, after a share of %d, the jars are as full as %j', (minutes, share, fills) => {
  const shown = fillsOf(minutes, share).map((fill) => Number(fill.toFixed(3)))
  expect(shown).toEqual(fills)
})
